import { invalidate, queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { t } from '@/i18n/translator';
import type { AuthSession } from '../login/authSession';
import { linkPrimaryWalletWithRetry } from './walletLink';

const FIRST_RETRY_MS = 10_000;
const LONGEST_RETRY_MS = 60_000;

export interface WalletLinkerEvents {
  onLinked: (link: { subject: string; address: string }) => void;
  /** What to show while the link is still tried. */
  onTrouble: (text: string) => void;
}

/**
 * Tells the backend which wallet the user has, for as long as it takes: nobody waits for it, and
 * only what needs the wallet there does.
 */
export function createWalletLinker({ onLinked, onTrouble }: WalletLinkerEvents) {
  /** The pass that counts. Whatever another one brings home is too late. */
  let inFlight: symbol | null = null;
  let failedPasses = 0;
  let retryTimer: ReturnType<typeof setTimeout> | undefined;

  function stop(): void {
    inFlight = null;
    failedPasses = 0;
    clearTimeout(retryTimer);
  }

  async function link(
    { subject, walletAddress }: Pick<AuthSession, 'subject' | 'walletAddress'>,
    signMessage: (text: string) => Promise<string>,
  ): Promise<void> {
    if (!subject || !walletAddress || inFlight) return;
    clearTimeout(retryTimer);
    const pass = Symbol('pass');
    inFlight = pass;
    const isCurrent = () => inFlight === pass;
    try {
      await linkPrimaryWalletWithRetry({
        walletAddress,
        provider: 'privy',
        signMessage,
        isWanted: isCurrent,
      });
      if (!isCurrent()) return;
      await queryClient.cancelQueries({ queryKey: queryKeys.me });
      if (!isCurrent()) return;
      invalidate(queryKeys.me);
      inFlight = null;
      onLinked({ subject, address: walletAddress });
    } catch {
      if (!isCurrent()) return;
      inFlight = null;
      const pause = Math.min(LONGEST_RETRY_MS, FIRST_RETRY_MS * 2 ** failedPasses);
      failedPasses += 1;
      retryTimer = setTimeout(() => void link({ subject, walletAddress }, signMessage), pause);
      onTrouble(t('qel:errors.walletSetupRetrying'));
    }
  }

  return { link, stop };
}
