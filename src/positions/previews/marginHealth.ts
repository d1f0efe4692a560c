import type { ServerPositionRow } from '@contract/backend';

export type MarginHealth = 'danger' | 'caution' | 'healthy';

/** As a share of the mark price: how far the price of liquidation is away. */
const MARGIN_DANGER_BELOW = 0.1;
const MARGIN_CAUTION_BELOW = 0.25;

type PricedPosition = Pick<ServerPositionRow, 'status' | 'markPrice' | 'liquidationPrice'>;

/** Of the position that is nearest to its liquidation. */
export const marginHealthFromPositions = (positions: readonly PricedPosition[]): MarginHealth =>
  marginHealthFromDistance(Math.min(...positions.filter(isOpen).map(liqDistanceOf)));

export function marginHealthFromDistance(distance: number): MarginHealth {
  if (distance < MARGIN_DANGER_BELOW) return 'danger';
  return distance < MARGIN_CAUTION_BELOW ? 'caution' : 'healthy';
}

/** A share of the mark price; infinite where one of the two prices is not known. */
export function liqDistanceOf({ markPrice, liquidationPrice }: PricedPosition): number {
  const mark = Number(markPrice);
  const liquidation = Number(liquidationPrice);
  return mark > 0 && liquidation > 0 ? Math.abs(mark - liquidation) / mark : Infinity;
}

/** The open ones, the nearest to liquidation first. */
export const rankByLiqProximity = <Position extends PricedPosition>(
  positions: readonly Position[],
): Position[] =>
  positions
    .filter(isOpen)
    // Two that are infinitely far have no difference.
    .sort((one, other) => liqDistanceOf(one) - liqDistanceOf(other) || 0);

const isOpen = ({ status }: PricedPosition): boolean => status === 'open';
