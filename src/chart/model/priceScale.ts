import { clamp } from '@/lib/clamp';

/** Empty room above the highest and below the lowest price, as a share of the pane. */
const PRICE_PAD_FRACTION = 0.06;
const USED_FRACTION = 1 - PRICE_PAD_FRACTION - PRICE_PAD_FRACTION;
/** Below this share of the price a range is what rounding has left of none. */
const FLAT_BELOW = 1e-9;
/** What a price at the side needs of the pane's height. */
const TICK_ROOM_PX = 24;
const GRID_STEPS = [1, 2, 2.5, 5, 10];

export interface PriceRange {
  low: number;
  high: number;
}

/** Between prices and heights in the pane, 0 at its top. */
export interface PriceScale extends PriceRange {
  y: (price: number) => number;
  priceAt: (y: number) => number;
}

export function priceScale({ low, high }: PriceRange, paneH: number): PriceScale {
  const isFlat = !(high - low > Math.abs(high) * FLAT_BELOW);
  const range = isFlat ? { low: low * 0.999, high: low * 1.001 + 1e-9 } : { low, high };
  const span = range.high - range.low;
  return {
    ...range,
    y: (price) =>
      paneH * PRICE_PAD_FRACTION + ((range.high - price) / span) * paneH * USED_FRACTION,
    priceAt: (y) =>
      range.high - ((y - paneH * PRICE_PAD_FRACTION) / (paneH * USED_FRACTION)) * span,
  };
}

/** A round step that divides the range into about so many parts. */
export function niceStep(range: number, count = 5): number {
  const raw = range / count;
  const magnitude = 10 ** Math.floor(Math.log10(raw));
  return GRID_STEPS.map((step) => step * magnitude).find((step) => step >= raw) ?? raw;
}

/** The prices of the grid, as many as can be read one below the other. */
export function priceTicks({ low, high }: PriceRange, paneH: number): number[] {
  const step = niceStep(high - low, clamp(Math.floor(paneH / TICK_ROOM_PX), 1, 5));
  const ticks: number[] = [];
  // Counted, not added up: a small step may vanish in a large price.
  for (let i = Math.ceil(low / step); i * step <= high; i++) ticks.push(i * step);
  return ticks;
}
