import type { SpotFees, UserFees } from '@/venue/account/userFees';

/** Fractions. A maker rate below 0 is a rebate. */
export interface FeeRates {
  taker: number;
  maker: number;
}

interface TokenName {
  name: string;
  index: number;
}

/** Stable tokens that others are paid with, by network: what trades between two of them is cheap. */
const SPOT_QUOTE_ASSETS: readonly TokenName[] = [
  { name: 'USDC', index: 0 },
  { name: 'USDE', index: 235 },
  { name: 'USDT0', index: 268 },
  { name: 'USDH', index: 360 },
  { name: 'USDH', index: 1452 }, // on the test network
];

const BETWEEN_QUOTE_ASSETS = 0.2;

export const perpFeeRates = ({ perp, referralDiscount }: UserFees): FeeRates =>
  discounted(perp.takerRate, perp.makerRate, referralDiscount);

/** What this user pays in a pair of these two tokens. */
export function spotFeeRates(fees: SpotFees, base: TokenName, quote: TokenName): FeeRates {
  const factor = [base, quote].every(isSpotQuoteAsset) ? BETWEEN_QUOTE_ASSETS : 1;
  return discounted(fees.takerRate * factor, fees.makerRate * factor, fees.referralDiscount);
}

const isSpotQuoteAsset = ({ name, index }: TokenName): boolean =>
  SPOT_QUOTE_ASSETS.some((asset) => asset.name === name && asset.index === index);

/** A rebate is not discounted. */
const discounted = (taker: number, maker: number, discount: number): FeeRates => ({
  taker: taker * (1 - discount),
  maker: maker > 0 ? maker * (1 - discount) : maker,
});
