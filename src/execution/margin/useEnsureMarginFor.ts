import { useAuth } from '@/auth/authContext';
import { UserError } from '@/i18n/userError';
import { useOrderSession } from '../permission/useOrderSession';
import { bringMargin } from './bringMargin';
import type { MarginNeed } from './ensureMarginFor';

type LadderNeed = Pick<MarginNeed, 'symbol' | 'side' | 'size' | 'collateral'>;

/** For several orders of one market: brings the margin of them all before the first is placed. */
export function useEnsureMarginFor(): (ladder: LadderNeed) => Promise<void> {
  const { walletAddress } = useAuth();
  const openSession = useOrderSession();
  return async (ladder) => {
    if (!walletAddress) {
      throw new UserError('signInToTradeMarket', 'Sign in with a wallet to trade this market.');
    }
    await bringMargin(openSession(), { ...ladder, isLadder: true });
  };
}
