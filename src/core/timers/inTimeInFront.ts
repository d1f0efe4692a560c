import { appState } from '@/platform/appState';
import { clearSure, sureTimeout } from './sureTimers';

/**
 * `inTime` for what may lead its user out of the app, such as a browser window: the time starts
 * anew when they are back.
 */
export async function inTimeInFront<T>(
  awaited: Promise<T>,
  deadlineMs: number,
  late: () => Error,
): Promise<T> {
  let timer = 0;
  let endAppState = () => {};
  const deadline = new Promise<never>((_, reject) => {
    const follow = (isInFront: boolean) => {
      clearSure(timer);
      if (isInFront) timer = sureTimeout(() => reject(late()), deadlineMs);
    };
    endAppState = appState.subscribe(follow);
    follow(appState.isActive());
  });
  try {
    return await Promise.race([awaited, deadline]);
  } finally {
    endAppState();
    clearSure(timer);
  }
}
