import { decimalsOf } from '@/lib/decimalText';
import { dec, dCmp, dMul } from '@/lib/exactDecimal';
import { formatHlSpotPrice } from '@/signing/actions/spotPrice';
import { canonicalDecimal } from '@/signing/actions/venueNumber';

/** The least that a spot order may be worth, in USDC. */
export const SPOT_MIN_QUOTE_NOTIONAL = 10;

export interface SpotTerms {
  price: string;
  size: string;
}

/**
 * The same terms in the venue's texts. What the venue would not take is refused and never rounded:
 * the user has confirmed these figures.
 */
export function spotTerms(wanted: SpotTerms, szDecimals: number): SpotTerms {
  const price = canonicalDecimal(wanted.price);
  if (!price || price === '0' || price !== formatHlSpotPrice(price, szDecimals)) {
    throw new Error("The price is not on this pair's tick — nothing was signed.");
  }
  const size = canonicalDecimal(wanted.size);
  if (!size || size === '0' || decimalsOf(size) > szDecimals) {
    throw new Error("The size is not on this pair's lot — nothing was signed.");
  }
  if (dCmp(dMul(dec(price), dec(size)), dec(SPOT_MIN_QUOTE_NOTIONAL)) < 0) {
    throw new Error(`Minimum order value is ${SPOT_MIN_QUOTE_NOTIONAL} USDC — nothing was signed.`);
  }
  return { price, size };
}
