import type { Me } from '@contract/backend';
import { createRetry } from '@/core/backend/retry';
import { invalidate, queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { isNamed } from '@/core/timers/deadlines';
import { t } from '@/i18n/translator';
import type { AuthSession } from '../login/authSession';
import { publishRegionRestricted, regionRestrictedOf } from '../profile/regionRestricted';
import { publishWalletKind, walletKindOf } from './walletKind';
import { linkPrimaryWalletWithRetry } from './walletLink';

const RETRY_PAUSES = { firstMs: 10_000, longestMs: 60_000 };

export interface WalletLinkerEvents {
  onLinked: (link: { subject: string; address: string }) => void;
  /** What to show while the link is still tried, or why it never will be. */
  onTrouble: (text: string) => void;
}

type Linked = Pick<AuthSession, 'subject' | 'walletAddress' | 'externalWallet'>;

/**
 * Tells the backend which wallet the user has, for as long as it takes: nobody waits for it, and
 * only what needs the wallet there does.
 */
export function createWalletLinker({ onLinked, onTrouble }: WalletLinkerEvents) {
  /** The pass that counts. Whatever another one brings home is too late. */
  let inFlight: symbol | null = null;
  let again = () => {};
  const retry = createRetry(() => again(), RETRY_PAUSES);

  function stop(): void {
    inFlight = null;
    retry.end();
  }

  async function link(
    session: Linked,
    signMessage: (text: string) => Promise<string>,
  ): Promise<void> {
    const { subject, walletAddress, externalWallet } = session;
    if (!subject || !walletAddress || inFlight) return;
    again = () => void link(session, signMessage);
    const pass = Symbol('pass');
    inFlight = pass;
    const isCurrent = () => inFlight === pass;
    try {
      const me = externalWallet
        ? await linkExternalWallet(externalWallet, isCurrent)
        : await linkPrimaryWalletWithRetry({
            walletAddress,
            provider: 'privy',
            signMessage,
            isWanted: isCurrent,
          });
      if (!isCurrent()) return;
      await queryClient.cancelQueries({ queryKey: queryKeys.me });
      if (!isCurrent()) return;
      if (me) publishMe(me);
      else invalidate(queryKeys.me);
      stop();
      onLinked({ subject, address: walletAddress });
    } catch (error) {
      if (!isCurrent()) return;
      inFlight = null;
      // The backend has looked at this wallet, and will say the same again.
      if (isNamed(error, 'ExternalLinkRefusedError')) {
        stop();
        return onTrouble((error as Error).message);
      }
      retry.failed();
      onTrouble(t('qel:errors.walletSetupRetrying'));
    }
  }

  return { link, stop };
}

/** Its code comes with the first user of such a wallet. */
async function linkExternalWallet(wallet: string, isWanted: () => boolean): Promise<Me> {
  const { linkExternalWalletWithRetry } = await import('../externalWallet/externalLink');
  return linkExternalWalletWithRetry(wallet, isWanted);
}

/** At once: until its kind is known, the app does not know how this wallet signs. */
function publishMe(me: Me): void {
  queryClient.setQueryData(queryKeys.me, me);
  publishWalletKind(walletKindOf(me));
  publishRegionRestricted(regionRestrictedOf(me));
}
