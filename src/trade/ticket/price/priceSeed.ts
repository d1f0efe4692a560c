import { priceDecimals, type MarketKind } from '@/lib/priceFormat';
import { formatHlPrice } from '@/signing/actions/venueNumber';

/** A price that was picked elsewhere, as the text of a price box. It is never changed by rounding. */
export function quickSeedText(price: number, szDecimals?: number): string {
  if (!Number.isFinite(price) || price <= 0) return '';
  const text = price.toFixed(priceDecimals(price, szDecimals));
  return Number(text) === price ? text : String(price);
}

/** The live price as the text of a price box, at the nearest price that the venue takes. */
export function quickLiveSeedText(
  price: number,
  szDecimals?: number,
  kind: MarketKind = 'perp',
): string {
  if (!Number.isFinite(price) || price <= 0) return '';
  const taken = Number.isFinite(szDecimals)
    ? Number(formatHlPrice(price, szDecimals!, kind === 'spot' ? kind : undefined))
    : price;
  return taken > 0 ? taken.toFixed(priceDecimals(taken, szDecimals, kind)) : '';
}
