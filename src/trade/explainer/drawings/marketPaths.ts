/*
 * Reuses the history and current price of the limit drawing and adds a future of its own, which
 * starts at that price so that the strokes join.
 */
import { LIMIT_CURRENT, LIMIT_HISTORY } from './limitPaths';
import { pathOf, type TonedMarker } from './plot';

export const MARKET_LINE_PRICE = LIMIT_CURRENT.price;

export function marketStrokes() {
  return {
    history: LIMIT_HISTORY,
    dotted: [LIMIT_CURRENT, ...pathOf([0.55, 1900], [0.66, 2400], [0.94, 3560])],
  };
}

export const marketMarker = (): TonedMarker => ({
  key: 'A',
  pt: LIMIT_CURRENT,
  kind: 'current',
  label: 'A',
  labelTone: 'accent',
  dx: -5,
  dy: -24,
});
