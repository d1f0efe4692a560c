import { clearSure, sureTimeout } from './sureTimers';

/** What is awaited, or `late` once its time is up. What comes after that is dropped. */
export async function inTime<T>(
  awaited: T | Promise<T>,
  deadlineMs: number,
  late: () => Error,
): Promise<T> {
  let timer = 0;
  const deadline = new Promise<never>((_, reject) => {
    timer = sureTimeout(() => reject(late()), deadlineMs);
  });
  try {
    return await Promise.race([awaited, deadline]);
  } finally {
    clearSure(timer);
  }
}
