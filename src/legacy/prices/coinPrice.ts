import { fmtLiq, fmtUsd } from '@/lib/numberFormat';
import { fmtPriceUsdFor } from '@/lib/priceFormat';

type Price = number | string | null | undefined;

/*
 * How the older screens write the price of a coin: with two decimals. One that costs less than a
 * dollar gets as many as its market has, or it would read as nothing.
 */

export const fmtCoinPrice = (price: Price, szDecimals?: number): string =>
  cheapPrice(price, szDecimals) ?? fmtUsd(price);

/** A liquidation price. One that is not above 0 cannot be reached. */
export const fmtCoinLiq = (price: Price, szDecimals?: number): string =>
  cheapPrice(price, szDecimals) ?? fmtLiq(price);

function cheapPrice(price: Price, szDecimals?: number): string | null {
  const amount = Number(price ?? NaN);
  return amount > 0 && amount < 1 ? fmtPriceUsdFor(amount, szDecimals) : null;
}
