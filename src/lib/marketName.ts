import { pairLabel } from './priceFormat';
import { dexOf } from './venueCoin';

/** "TSLAUSDC · xyz": several dexes may have a market of the same coin. */
export const marketName = (symbol: string): string =>
  [pairLabel(symbol), dexOf(symbol)].filter(Boolean).join(' · ');
