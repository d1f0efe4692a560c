import { num } from '@/lib/exactDecimal';
import type { UserFill } from '@/venue/history/fills';
import { openTrade } from './tradeEpisodes';

export type FillHistoryState =
  { state: 'loading' } | { state: 'error' } | { state: 'ready'; fills: readonly UserFill[] };

/** What makes up the profit of an open position, in USDC; null where it is not known. */
export interface PositionPnlBreakdown {
  unrealized: number | null;
  /** Positive when paid. */
  fundingPaid: number | null;
  realized: number | null;
  /** Of venue and builder together. */
  fees: number | null;
  venueFees: number | null;
  builderFees: number | null;
  net: number | null;
  /** Epoch milliseconds. */
  openedAt: number | null;
  /** "truncated": the fills do not reach back to the opening. */
  history: 'ready' | 'loading' | 'unavailable' | 'truncated';
}

interface PositionPnl {
  history: FillHistoryState;
  coin: string;
  unrealized: number | null | undefined;
  fundingPaid: number | null | undefined;
}

export function positionPnlBreakdown({
  history,
  coin,
  ...known
}: PositionPnl): PositionPnlBreakdown {
  const unrealized = finite(known.unrealized);
  const fundingPaid = finite(known.fundingPaid);
  const unknown = {
    unrealized,
    fundingPaid,
    realized: null,
    fees: null,
    venueFees: null,
    builderFees: null,
    net: null,
    openedAt: null,
  };
  if (history.state === 'loading') return { ...unknown, history: 'loading' };
  if (history.state === 'error') return { ...unknown, history: 'unavailable' };
  // A new position may be known before its fill is: the last trade is none of its business.
  const trade = openTrade(history.fills, coin);
  if (!trade) return { ...unknown, history: 'truncated' };

  const realized = num(trade.closingPnl);
  const fees = num(trade.fees.total);
  return {
    unrealized,
    fundingPaid,
    realized,
    fees,
    venueFees: num(trade.fees.venue),
    builderFees: num(trade.fees.builder),
    net:
      unrealized === null || fundingPaid === null
        ? null
        : unrealized + realized - fees - fundingPaid,
    openedAt: trade.openedMs,
    history: 'ready',
  };
}

const finite = (value: number | null | undefined): number | null =>
  Number.isFinite(value) ? value! : null;
