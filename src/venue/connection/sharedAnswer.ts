import { abortError } from '@/core/timers/deadlines';

interface Waiter {
  resolve(response: Response): void;
  reject(error: unknown): void;
  stopListening(): void;
}

/**
 * One answer for all who wait for it.
 * @param onDeserted the last of them has given up
 */
export function createSharedAnswer(onDeserted: () => void) {
  const waiters = new Set<Waiter>();

  function settle(tell: (waiter: Waiter) => void) {
    for (const waiter of waiters) {
      waiter.stopListening();
      tell(waiter);
    }
    waiters.clear();
  }

  return {
    wait: (signal: AbortSignal | undefined): Promise<Response> =>
      new Promise((resolve, reject) => {
        const giveUp = () => {
          waiters.delete(waiter);
          waiter.stopListening();
          reject(abortError());
          if (waiters.size === 0) onDeserted();
        };
        const waiter: Waiter = {
          resolve,
          reject,
          stopListening: () => signal?.removeEventListener('abort', giveUp),
        };
        signal?.addEventListener('abort', giveUp);
        waiters.add(waiter);
      }),

    resolve(response: Response): void {
      // A body can be read once: copy it for the others before the first one has it.
      const copies = [...waiters].map((_, index) => (index ? response.clone() : response));
      settle((waiter) => waiter.resolve(copies.shift()!));
    },

    reject: (error: unknown): void => settle((waiter) => waiter.reject(error)),
  };
}
