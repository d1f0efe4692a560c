import type { AccountSnapshot } from '@/venue/account/accountSnapshot';
import type { UnifiedMarginState } from '@/venue/account/balances/unifiedMargin';
import type { VenuePositionMeta } from '@/venue/account/positions';
import type { PriceMap } from '@/venue/prices/priceMap';
import { useLiveMarks } from '@/venue/prices/useLiveMarks';
import { liveAccount, livePnlByCoin, type LiveFigures } from './liveAccount';

/** The account at the live marks, in USDC. Without a snapshot the figures are null. */
export interface AccountLive {
  snapshot: AccountSnapshot | null;
  /** These are the last good figures. */
  held: boolean;
  equity: number | null;
  unrealized: number | null;
  walletBalance: number | null;
  available: number | null;
  positions: readonly VenuePositionMeta[];
  pnlByCoin: LiveFigures['pnlByCoin'];
  marks: PriceMap;
  positionOf(coin: string): VenuePositionMeta | undefined;
}

/** Draws its owner with every mark of an open position: give it to what shows the sums alone. */
export function useAccountLive(margin: UnifiedMarginState | null | undefined): AccountLive {
  const positions = positionsOf(margin);
  const marks = useLiveMarks(positions.map(({ coin }) => coin));
  return accountLive(margin, positions, marks);
}

/** As the snapshot has them, else those of the dexes that have answered. */
export const positionsOf = (
  margin: UnifiedMarginState | null | undefined,
): readonly VenuePositionMeta[] =>
  margin?.account?.positions ??
  Object.values(margin?.lanes ?? {}).flatMap((lane) => lane.positions ?? []);

function accountLive(
  margin: UnifiedMarginState | null | undefined,
  positions: readonly VenuePositionMeta[],
  marks: PriceMap,
): AccountLive {
  const snapshot = margin?.account ?? null;
  const positionOf = (coin: string) =>
    snapshot ? snapshot.byCoin.get(coin) : positions.find((position) => position.coin === coin);
  const common = { snapshot, positions, marks, positionOf };
  if (!snapshot) {
    const unknown = { equity: null, unrealized: null, walletBalance: null, available: null };
    return { ...common, ...unknown, held: false, pnlByCoin: livePnlByCoin(positions, marks) };
  }
  return {
    ...common,
    ...liveAccount(snapshot, marks),
    held: snapshot.stale,
    available: margin?.balances.available ?? null,
  };
}
