import { useEffect, useEffectEvent } from 'react';
import { useAccountLive, type AccountLive } from '@/portfolio/account/useAccountLive';
import { useAccountSpot, type AccountSpot } from '@/portfolio/account/useAccountSpot';
import { usePnlDayBoundaries } from '@/portfolio/periods/dayBoundaries';
import type { PnlDayBoundary } from '@/portfolio/periods/pnlDayBoundary';
import type { SpotHolding } from '@/spot/holdings/spotHoldings';
import { ACCOUNT_TICK_SPAN_MS, type AccountHistory } from '@/venue/account/accountSnapshot';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import type { PortfolioWindows } from '@/venue/account/portfolio';
import type { UserFill } from '@/venue/history/fills';
import { useHeldStore } from '@/venue/screen/useHeldStore';
import { earnedBefore } from './dayBoundary';
import { heardFills } from './heardFills';
import { keptCoinsWorth, keptPositionsWorth } from './keptHoldings';
import { lastToday, type TodayNumbers } from './lastToday';
import { todayLive } from './todayLive';
import { venueToday, type VenueToday } from './todayProbe';
import { useDayStart } from './useDayStart';
import { useTodayBasis, type BasisState } from './useTodayBasis';

export interface TodayPnl extends TodayNumbers {
  source: 'live' | 'stale' | 'loading' | 'unavailable';
  /** Absent while there is no history. */
  beforeMidnight?: readonly PnlDayBoundary[];
  history: AccountHistory | null;
  retry(): void;
}

const NO_FIGURES: TodayNumbers = { pnl: null, pct: null, fromMidnight: false };

/**
 * What today has brought. Draws its owner with every mark of an open position. The account has to
 * be read with its history.
 */
export function useTodayPnl(margin: UnifiedMargin): TodayPnl {
  const { history, historyFailed, account, balances, retry } = margin;
  const dayStartMs = useDayStart();
  const live = useAccountLive(margin);
  const spot = useAccountSpot(account);
  useCoinPricesOf(history, spot);
  const venue = history && venueToday(history.portfolio, balances.model, dayStartMs);
  const basis = useTodayBasis(history, venue?.probe ?? null, account, spot);
  const beforeMidnight = usePnlDayBoundaries(history?.wallet);
  const heard = useHeldStore(heardFills.subscribe, heardFills.getState);
  if (!history) {
    return { ...NO_FIGURES, source: historyFailed ? 'unavailable' : 'loading', history, retry };
  }

  const midnight = beforeMidnight.find((each) => each.dayStartMs === dayStartMs);
  const fills = heard.flatMap(({ fill, at }) => (at > history.asked ? [fill] : []));
  const now =
    basis.state === 'pending'
      ? null
      : figuresNow({
          venue,
          history,
          live,
          spot,
          fills,
          ...takenOutOf(basis, history, venue, midnight),
        });
  const sure = now?.isWhole ? now.figures : null;
  const last = lastToday.keep(`${history.wallet}|${dayStartMs}`, sure, account?.at ?? 0);
  const figures = last ?? now?.figures;
  return {
    ...(figures ?? NO_FIGURES),
    source: figures ? (history.stale ? 'stale' : 'live') : 'loading',
    beforeMidnight,
    history,
    retry,
  };
}

/** The venue's history knows the newest prices: those of the coins are read beside it. */
function useCoinPricesOf(history: AccountHistory | null, spot: AccountSpot): void {
  const read = useEffectEvent(() => {
    if (history && lacksPricesOf(history, spot)) spot.retry();
  });
  useEffect(() => read(), [history?.asked]);
}

const lacksPricesOf = ({ asked }: AccountHistory, { holdings, pricesAt }: AccountSpot): boolean =>
  !!holdings?.length && pricesAt < asked - ACCOUNT_TICK_SPAN_MS;

interface TakenOut {
  /** How much of the venue's figure belongs to yesterday; null where nobody can say. */
  takenOut: string | null;
  fromMidnight: boolean;
}

/** A midnight that was settled once stays so, whatever the venue's later samples leave out. */
function takenOutOf(
  basis: BasisState,
  { portfolio }: AccountHistory,
  venue: VenueToday | null,
  midnight: PnlDayBoundary | undefined,
): TakenOut {
  if (basis.state !== 'judged') return { takenOut: null, fromMidnight: false };
  const known =
    !basis.perps && venue && midnight
      ? earnedBefore(portfolio, venue.today.fromMs, midnight)
      : null;
  return { takenOut: known ?? basis.takenOut, fromMidnight: basis.perps || known !== null };
}

interface TodayParts extends TakenOut {
  venue: VenueToday | null;
  history: AccountHistory;
  live: AccountLive;
  spot: AccountSpot;
  /** Heard since the history was read. */
  fills: readonly UserFill[];
}

/** `isWhole`: nothing is left out. */
function figuresNow({ venue, history, live, spot, fills, takenOut, fromMidnight }: TodayParts): {
  figures: TodayNumbers;
  isWhole: boolean;
} {
  const { portfolio, positionsAtRead } = history;
  if (!venue) {
    // Of a new account the venue has recorded nothing: it has earned nothing.
    const isNew = portfolio.every(([, { pnlHistory }]) => pnlHistory.length === 0);
    return { figures: isNew ? { ...NO_FIGURES, pnl: 0 } : NO_FIGURES, isWhole: true };
  }
  const equity =
    positionsAtRead && keptPositionsWorth(positionsAtRead, live.positions, live.marks, fills);
  const coinsAtRead = holdingsAtRead(history, spot);
  const coins = coinsAtRead && spot.holdings && keptCoinsWorth(coinsAtRead, spot.holdings, fills);
  const { pnl, pct } = todayLive(venue.today, {
    stretch: takenOut,
    equityAtRead: equity?.then,
    equityNow: equity?.now,
    coinsAtRead: coins?.then,
    coinsNow: coins?.now,
  });
  return {
    figures: { pnl, pct, fromMidnight },
    isWhole: equity?.isWhole !== false && coins?.isWhole !== false,
  };
}

/** Gone with the answer. */
const firstHoldings = new WeakMap<PortfolioWindows, readonly SpotHolding[]>();

/**
 * The coins as first seen at prices that are no older than the history: taken anew each time, they
 * would never have moved. Null until then.
 */
function holdingsAtRead(history: AccountHistory, spot: AccountSpot): readonly SpotHolding[] | null {
  const first = firstHoldings.get(history.portfolio);
  if (first) return first;
  if (!spot.holdings || lacksPricesOf(history, spot)) return null;
  firstHoldings.set(history.portfolio, spot.holdings);
  return spot.holdings;
}
