import { PreparationTimeoutError } from './deadlines';
import { clearSure, sureTimeout } from './sureTimers';

export interface PreparationContext {
  /** Aborted at the deadline. */
  signal: AbortSignal;
  /**
   * Called right before the signature. From then on no deadline applies; after the deadline it
   * throws, which alone makes "Nothing was sent." true: a preparation that came too late runs on.
   */
  enterSigning(): void;
}

export async function withPreparationDeadline<T>(
  deadlineMs: number,
  prepare: (context: PreparationContext) => Promise<T>,
): Promise<T> {
  const controller = new AbortController();
  let expired = false;
  let timer = 0;
  const deadline = new Promise<never>((_, reject) => {
    timer = sureTimeout(() => {
      expired = true;
      reject(new PreparationTimeoutError());
      controller.abort();
    }, deadlineMs);
  });
  const enterSigning = () => {
    if (expired) throw new PreparationTimeoutError();
    clearSure(timer);
  };
  try {
    return await Promise.race([prepare({ signal: controller.signal, enterSigning }), deadline]);
  } finally {
    clearSure(timer);
  }
}
