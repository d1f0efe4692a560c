import { splitSymbol } from './priceFormat';

/** The asset behind a market or a token, in capitals: PEPE for "kPEPE", GOLD for "xyz:GOLD". */
export const baseCoin = (symbol: string): string =>
  // A small k before a capital counts in thousands.
  splitSymbol(symbol)
    .base.replace(/^k(?=[A-Z])/, '')
    .toUpperCase();
