import { dAdd, dec, dSub, type ExactDecimal } from '@/lib/exactDecimal';
import { isVenueSpotCoin } from '@/lib/venueCoin';
import { byCoin } from '@/portfolio/fills/byCoin';
import { orderOneCoin, signedSize } from '@/portfolio/fills/executionOrder';
import { isUsdcToken } from '@/portfolio/fills/feeSplit';
import type { UserFill } from '@/venue/history/fills';
import type { BasisRequest } from './basisRequest';

/** A coin that was traded since the sample. */
export interface CoinStretch {
  coin: string;
  isSpot: boolean;
  /** How much was held then. */
  atSample: ExactDecimal;
  atMidnight: ExactDecimal;
  /** What was traded between the two, in the order in which it happened. */
  fills: UserFill[];
}

export const coinStretches = ({
  fills,
  sampleMs,
  dayStartMs,
}: Pick<BasisRequest, 'fills' | 'sampleMs' | 'dayStartMs'>): CoinStretch[] =>
  [...byCoin(fills.filter(({ time }) => time > sampleMs))].map(([coin, group]) => {
    const ordered = orderOneCoin(group);
    const next = ordered.find(({ time }) => time >= dayStartMs);
    return {
      coin,
      isSpot: isVenueSpotCoin(coin),
      atSample: dec(ordered[0]!.startPosition),
      atMidnight: next ? dec(next.startPosition) : fillEnd(ordered.at(-1)!),
      fills: ordered.filter(({ time }) => time < dayStartMs),
    };
  });

/** What is held after it. */
export function fillEnd(fill: UserFill): ExactDecimal {
  const end = dAdd(dec(fill.startPosition), signedSize(fill));
  return isFeeInCoin(fill) ? dSub(end, dec(fill.fee)) : end;
}

/** Whoever buys a coin may pay the fee in that coin. */
export const isFeeInCoin = ({ coin, side, feeToken }: UserFill): boolean =>
  isVenueSpotCoin(coin) && side === 'B' && !isUsdcToken(feeToken);
