/*
 * Holds the points of the limit drawing for both sides, and the history that the market drawing
 * shares. Each future starts at the current price and reaches a fill point, where the stroke
 * changes from dotted to dashed and the resting marker sits.
 */
import { pathOf, type PathPoint, type TonedMarker } from './plot';

export type IllustratedSide = 'buy' | 'sell';

export const LIMIT_ROOM = { left: 44, rightMargin: 6, highest: 3600, lowest: 700 };
export const LIMIT_LINE_PRICE = { buy: 1500, sell: 3000 } as const;
export const LIMIT_AXIS_LABELS = [3000, 1500] as const;

export const LIMIT_HISTORY = pathOf([0, 700], [0.22, 2000], [0.29, 1650], [0.44, 2400]);
export const LIMIT_CURRENT = LIMIT_HISTORY.at(-1)!;

/**
 * Takes its price from the limit line, so the fill dot stays on the line if that price changes.
 * Only `x` is free.
 */
const BUY_FILL: PathPoint = { x: 0.72, price: LIMIT_LINE_PRICE.buy };
const SELL_FILL: PathPoint = { x: 0.79, price: LIMIT_LINE_PRICE.sell };

const FUTURES = {
  buy: {
    dotted: [LIMIT_CURRENT, { x: 0.53, price: 3120 }, BUY_FILL],
    dashed: [BUY_FILL, ...pathOf([0.755, 1290], [0.815, 1420])],
  },
  sell: {
    dotted: [LIMIT_CURRENT, { x: 0.535, price: 1780 }, SELL_FILL],
    dashed: [SELL_FILL, { x: 0.95, price: 3580 }],
  },
};

/** The price until now, on its way to the limit, and after the fill. */
export function limitStrokes(side: IllustratedSide) {
  return { history: LIMIT_HISTORY, ...FUTURES[side] };
}

export function limitMarkers(side: IllustratedSide): TonedMarker[] {
  const beside = { labelTone: 'text', dx: 8, dy: -9 } as const;
  const current: TonedMarker = {
    ...beside,
    key: 'A',
    pt: LIMIT_CURRENT,
    kind: 'current',
    label: 'A',
  };
  /** On the other side of the current price, where an order fills at once. */
  const atOnce = (key: string, price: number): TonedMarker => ({
    ...beside,
    key,
    pt: { x: LIMIT_CURRENT.x, price },
    kind: 'limit',
    label: key,
  });
  const resting = { kind: 'limit', labelTone: 'accent' } as const;
  // The order is kept alike for both sides: current, at once, resting. With the price at 2400, a
  // buy limit at 3230 or a sell limit at 1640 would fill at once.
  return side === 'buy'
    ? [
        current,
        atOnce('B', 3230),
        { ...resting, key: 'C', pt: BUY_FILL, label: '≤C', dx: -12, dy: 8 },
      ]
    : [
        current,
        atOnce('C', 1640),
        { ...resting, key: 'B', pt: SELL_FILL, label: '≥B', dx: -14, dy: -24 },
      ];
}
