import { positionPnl } from '@/portfolio/livePnl';
import type { AccountSnapshot } from '@/venue/account/accountSnapshot';
import type { VenuePositionMeta } from '@/venue/account/positions';
import type { PriceMap } from '@/venue/prices/priceMap';

/** The account as it stands at the live marks, in USDC. */
export interface LiveFigures {
  equity: number;
  /** Null while the profit of a position is not known. */
  unrealized: number | null;
  /** Equity without the profit of open positions. */
  walletBalance: number | null;
  /** Of the positions whose profit is known. */
  pnlByCoin: ReadonlyMap<string, number>;
}

export function liveAccount(
  { equity: polledEquity, positions }: Pick<AccountSnapshot, 'equity' | 'positions'>,
  marks: PriceMap,
): LiveFigures {
  const pnlByCoin = livePnlByCoin(positions, marks);
  const moved = positions.reduce((sum, { coin, unrealizedPnl }) => {
    const pnl = pnlByCoin.get(coin);
    return pnl === undefined ? sum : sum + pnl - unrealizedPnl!;
  }, 0);
  const equity = polledEquity + moved;
  const unrealized = sumPositionPnl(positions, marks);
  return {
    equity,
    unrealized,
    walletBalance: unrealized === null ? null : equity - unrealized,
    pnlByCoin,
  };
}

export const livePnlByCoin = (
  positions: readonly VenuePositionMeta[],
  marks: PriceMap,
): ReadonlyMap<string, number> =>
  new Map(
    positions.flatMap((position) => {
      const pnl = positionPnl(position, marks.get(position.coin));
      return pnl === null ? [] : [[position.coin, pnl] as const];
    }),
  );

/** Null when one of them is not known. */
export function sumPositionPnl(
  positions: readonly VenuePositionMeta[],
  marks: PriceMap,
): number | null {
  const pnls = positions.map((position) => positionPnl(position, marks.get(position.coin)));
  return pnls.reduce((sum, pnl) => (sum === null || pnl === null ? null : sum + pnl), 0);
}
