import { pairLabel } from './priceFormat';
import { dexOf } from './venueCoin';

/** Names a market where its card isn't seen. Two dexes may have one of the same name. */
export const spokenMarket = (symbol: string): string =>
  [pairLabel(symbol), dexOf(symbol)].filter(Boolean).join(' ');
