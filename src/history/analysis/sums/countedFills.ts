import { isVenueSpotCoin } from '@/lib/venueCoin';
import type { LogoOwner } from '@/markets/icons/logoOwner';
import { isUsdcToken } from '@/portfolio/fills/feeSplit';
import type { UserFill } from '@/venue/history/fills';

/** How people know a spot pair. */
export interface SpotFillLabel {
  label: string;
  logo: LogoOwner;
}

/** By the pair's name at the venue. */
export type SpotFillLabels = ReadonlyMap<string, SpotFillLabel>;

export const NO_SPOT_LABELS: SpotFillLabels = new Map();

/** The trades since `from`. Those of a spot pair that is not known are left out. */
export const countedFills = (
  fills: readonly UserFill[],
  from: number,
  labels: SpotFillLabels,
): UserFill[] =>
  fills.filter(({ time, coin }) => time >= from && (!isVenueSpotCoin(coin) || labels.has(coin)));

/** A fee of this fill in USDC: who buys a coin at the spot market pays in that coin. */
export function feeUsdc({ coin, side, feeToken, px }: UserFill, fee: number): number {
  const isInCoin = isVenueSpotCoin(coin) && side === 'B' && !isUsdcToken(feeToken);
  return isInCoin ? fee * px : fee;
}
