import { fmtPrice } from '@/lib/priceFormat';

/** A price of 0 is one that nobody has told yet. */
export const priceText = (price: number | undefined, decimals: number): string =>
  price && price > 0 ? fmtPrice(price, decimals) : '—';
