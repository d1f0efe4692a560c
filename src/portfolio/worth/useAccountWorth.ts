import { useEffect } from 'react';
import { useAuth } from '@/auth/authContext';
import { publishAccountFundedView, type TotalSource } from '@/auth/profile/accountFunded';
import { useEarnProgress } from '@/funds/earn/action/earnProgress';
import { useEarnAccount } from '@/funds/earn/figures/useEarnAccount';
import { useMoveShownFrom } from '@/funds/transfers/usdcMoves';
import { heroTotal, type HeroTotal } from '@/portfolio/account/heroTotal';
import { useAccountMargin } from '@/portfolio/account/useAccountMargin';
import { useAccountSpot } from '@/portfolio/account/useAccountSpot';
import { useHideBalance } from '@/portfolio/balances/hideBalance';
import { PREVIEW } from '@/settings/auth';
import { drawnPhase, type LoadPhase } from '@/ui/loading/loadPhase';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { hasNoFigures } from '@/venue/account/mode/accountMode';
import { accountLoad } from './accountLoad';
import { lentBeside } from './lentBeside';

/**
 * The signed-in user's account for a page that shows what it is worth. It is drawn with every read,
 * not with every mark.
 */
export function useAccountWorth() {
  const margin = useAccountMargin({ history: true });
  const spot = useAccountSpot(margin.account);
  const [hidden] = useHideBalance();
  const { status, walletAddress } = useAuth();
  const wallet = status === 'authenticated' ? walletAddress : null;
  const earn = useEarnAccount(wallet);

  const { account } = margin;
  const lent = lentBeside(account, earn, useEarnProgress(wallet), useMoveShownFrom(wallet));
  const polled = {
    snapshot: account,
    held: earn.isSuppliedOld || (account?.stale ?? false),
    equity: account?.equity ?? null,
  };
  const worth = heroTotal(polled, spot, lent);
  const read = accountLoad(margin, spot, earn, worth);
  const load = useLoadPhase(read, { selfRereads: true });
  const source = totalSource(worth, read.isError);
  useEffect(() => publishAccountFundedView(worth.total, source), [worth.total, source]);

  const isSettled = hidden || hasNoFigures(margin.balances.model);
  const phase: LoadPhase = isSettled ? 'ready' : drawnPhase(load);
  return {
    margin,
    spot,
    earn,
    /** USDC that is lent, as far as it fits the other figures. */
    lent,
    isLentOld: earn.isSuppliedOld,
    /** Of the total. */
    phase,
    /** The load of the total, if it has failed. */
    failure: !isSettled && load.phase === 'failed' ? load : null,
    hidden,
  };
}

function totalSource({ total, held }: HeroTotal, isUnavailable: boolean): TotalSource {
  if (PREVIEW) return 'mock';
  if (total !== null) return held ? 'stale' : 'live';
  return isUnavailable ? 'unavailable' : 'loading';
}
