import { create } from 'zustand';
import { inTime } from '@/core/timers/inTime';
import { EXTERNAL_SIGN_TIMEOUT_MS } from '@/core/timers/signatureDeadline';
import { UserError } from '@/i18n/userError';

export class ExternalSignAbortedError extends UserError {
  override name = 'ExternalSignAbortedError';

  constructor(reason: 'timeout' | 'refused' | 'aborted') {
    if (reason === 'timeout') {
      super(
        'walletSignTimeout',
        "The wallet didn't answer in time — nothing was sent. Please try again.",
      );
    } else {
      super('walletSignCancelled', 'The signature request was cancelled — nothing was sent.');
    }
  }
}

/** Ends each request that somebody still waits for. */
const usePending = create<{ aborts: readonly (() => void)[] }>(() => ({ aborts: [] }));

export const useIsWalletAsked = (): boolean => usePending(({ aborts }) => aborts.length > 0);

/**
 * Waits for a wallet app until its user answers, two minutes are over or the request is called off.
 * The request itself stays in the wallet; an answer that comes later is dropped.
 */
export async function withRequestDiscipline<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  let abort = () => {};
  const aborted = new Promise<never>((_, reject) => {
    abort = () => reject(new ExternalSignAbortedError('aborted'));
  });
  usePending.setState(({ aborts }) => ({ aborts: [...aborts, abort] }));
  try {
    return await inTime(
      Promise.race([ask(), aborted]),
      EXTERNAL_SIGN_TIMEOUT_MS,
      () => new ExternalSignAbortedError('timeout'),
    );
  } finally {
    usePending.setState(({ aborts }) => ({ aborts: aborts.filter((one) => one !== abort) }));
  }
}

/** For a sign-out, and for a page that its user leaves while it waits. */
export function abortAllExternalSignRequests(): void {
  for (const abort of usePending.getState().aborts) abort();
}
