import { routeText, type RouteParam } from '@/lib/routeParam';
import { isVenueSpotCoin } from '@/lib/venueCoin';
import type { UserFill } from '@/venue/history/fills';

/** "futures" stands for the perpetual markets. */
export type HistoryClass = 'all' | 'spot' | 'futures';

/** All classes for whatever names none. */
export function historyClassFromParam(param: RouteParam): HistoryClass {
  const named = routeText(param);
  return named === 'spot' || named === 'futures' ? named : 'all';
}

export const ofClass = <Row extends { coin: string }>(
  rows: readonly Row[],
  shown: HistoryClass,
): Row[] =>
  rows.filter(({ coin }) => shown === 'all' || isVenueSpotCoin(coin) === (shown === 'spot'));

/** The latest first; of one moment the perpetual trades first. */
export const mergeFillHistory = (fills: readonly UserFill[], shown: HistoryClass): UserFill[] =>
  ofClass(fills, shown).sort(
    (one, other) =>
      other.time - one.time ||
      Number(isVenueSpotCoin(one.coin)) - Number(isVenueSpotCoin(other.coin)),
  );
