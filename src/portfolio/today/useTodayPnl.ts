import { useAccountLive, type AccountLive } from '@/portfolio/account/useAccountLive';
import { useAccountSpot } from '@/portfolio/account/useAccountSpot';
import { usePnlDayBoundaries } from '@/portfolio/periods/dayBoundaries';
import type { PnlDayBoundary } from '@/portfolio/periods/pnlDayBoundary';
import type { SpotHolding } from '@/spot/holdings/spotHoldings';
import type { AccountHistory } from '@/venue/account/accountSnapshot';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import type { PortfolioWindows } from '@/venue/account/portfolio';
import { keptCoinsWorth, keptPositionsWorth } from './keptHoldings';
import { lastToday, type TodayFigures } from './lastToday';
import { todayLive } from './todayLive';
import { venueToday, type VenueToday } from './todayProbe';
import { useDayStart } from './useDayStart';
import { useTodayBasis, type BasisState } from './useTodayBasis';

export interface TodayPnl extends TodayFigures {
  source: 'live' | 'stale' | 'loading' | 'unavailable';
  /** Absent while there is no history. */
  beforeMidnight?: readonly PnlDayBoundary[];
  history: AccountHistory | null;
  retry(): void;
}

const NO_FIGURES: TodayFigures = { pnl: null, pct: null, fromMidnight: false };

/**
 * What today has brought. Draws its owner with every mark of an open position. The account has to
 * be read with its history.
 */
export function useTodayPnl(margin: UnifiedMargin): TodayPnl {
  const { history, historyFailed, account, balances, retry } = margin;
  const dayStartMs = useDayStart();
  const live = useAccountLive(margin);
  const spot = useAccountSpot(account);
  const venue = history && venueToday(history.portfolio, balances.model, dayStartMs);
  const basis = useTodayBasis(history, venue?.probe ?? null, account, spot);
  const beforeMidnight = usePnlDayBoundaries(history?.wallet);
  if (!history) {
    return { ...NO_FIGURES, source: historyFailed ? 'unavailable' : 'loading', history, retry };
  }

  const now = basis.state === 'pending' ? null : figuresNow(venue, basis, history, live, spot);
  const figures = lastToday.keep(`${history.wallet}|${dayStartMs}`, now);
  return {
    ...(figures ?? NO_FIGURES),
    source: figures ? (history.stale ? 'stale' : 'live') : 'loading',
    beforeMidnight,
    history,
    retry,
  };
}

function figuresNow(
  venue: VenueToday | null,
  basis: BasisState,
  { portfolio, positionsAtRead }: AccountHistory,
  { positions, marks }: AccountLive,
  { holdings }: { holdings: readonly SpotHolding[] | null },
): TodayFigures {
  if (!venue) {
    // Of a new account the venue has recorded nothing: it has earned nothing.
    const isNew = portfolio.every(([, { pnlHistory }]) => pnlHistory.length === 0);
    return isNew ? { ...NO_FIGURES, pnl: 0 } : NO_FIGURES;
  }
  const equity = positionsAtRead && keptPositionsWorth(positionsAtRead, positions, marks);
  const coins = holdings && keptCoinsWorth(holdingsAtRead(portfolio, holdings), holdings);
  const { pnl, pct } = todayLive(venue.today, {
    stretch: basis.state === 'judged' ? basis.takenOut : null,
    equityAtRead: equity?.then,
    equityNow: equity?.now,
    coinsAtRead: coins?.then,
    coinsNow: coins?.now,
  });
  return { pnl, pct, fromMidnight: basis.state === 'judged' && basis.perps };
}

/** Gone with the answer. */
const firstHoldings = new WeakMap<PortfolioWindows, readonly SpotHolding[]>();

/** Those first seen with this answer: taken anew each time, they would never have moved. */
function holdingsAtRead(
  portfolio: PortfolioWindows,
  holdings: readonly SpotHolding[],
): readonly SpotHolding[] {
  const first = firstHoldings.get(portfolio) ?? holdings;
  firstHoldings.set(portfolio, first);
  return first;
}
