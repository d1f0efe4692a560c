import { dAdd, dec, dSign, dStr, dSub, ZERO } from '@/lib/exactDecimal';
import { isVenueSpotCoin } from '@/lib/venueCoin';
import type { BasisRequest, Doubt } from './basisRequest';
import type { CoinStretch } from './coinStretches';
import { perpsSince, tradesSum, type PerpsSince } from './perpsSince';

/** How much of today's profit the perpetuals had made before midnight. */
export type PerpsBasis =
  | {
      exact: true;
      how: 'flat-at-both';
      takenOut: string;
      traded: string;
      fees: string;
      funding: string;
      fills: number;
    }
  | {
      exact: true;
      how: 'flat-at-midnight';
      takenOut: string;
      sinceMidnight: Omit<Extract<PerpsSince, { ok: true }>, 'ok'>;
      /** A position was open at the newest sample. */
      open: boolean;
    }
  /** `again`: a newer read of the venue's curves may settle it. */
  | { exact: false; why: Doubt; again: boolean };

export function perpsBasis(request: BasisRequest, allCoins: readonly CoinStretch[]): PerpsBasis {
  const { funding, sampleMs, dayStartMs, positionsNow } = request;
  if (!funding) return doubt('funding-incomplete');
  const coins = allCoins.filter(({ isSpot }) => !isSpot);
  const traded = new Set(coins.map(({ coin }) => coin));
  const fundingSince = funding.filter(
    ({ coin, time }) => !isVenueSpotCoin(coin) && time > sampleMs,
  );
  // What is open, or was paid for, without having been traded since was open at midnight.
  const wasHeldThrough =
    positionsNow.some(({ coin, szi }) => szi !== 0 && !traded.has(coin)) ||
    fundingSince.some(({ coin }) => !traded.has(coin));
  if (wasHeldThrough || coins.some(({ atMidnight }) => dSign(atMidnight) !== 0)) {
    return doubt('not-flat-at-midnight');
  }

  const fills = coins.flatMap((coin) => coin.fills);
  const sum = tradesSum(fills);
  if (coins.some(({ atSample }) => dSign(atSample) !== 0) || !sum.ok) return byReference(request);
  if ([...sum.sizes.values()].some((size) => dSign(size) !== 0)) return doubt('fills-incomplete');
  const paid = fundingSince
    .filter(({ time }) => time < dayStartMs)
    .reduce((total, { usdc }) => dAdd(total, dec(usdc)), ZERO);
  return {
    exact: true,
    how: 'flat-at-both',
    takenOut: dStr(dAdd(dSub(sum.traded, sum.fees), paid)),
    traded: dStr(sum.traded),
    fees: dStr(sum.fees),
    funding: dStr(paid),
    fills: fills.length,
  };
}

/** The whole curve since the sample, less what can be counted since midnight. */
function byReference({ fills, funding, dayStartMs, ref }: BasisRequest): PerpsBasis {
  if (!ref?.positions) return doubt('no-reference', true);
  if (ref.perpCurve === null) return doubt('no-reference');
  const since = perpsSince({
    fills,
    funding: funding ?? [],
    fromMs: dayStartMs,
    toMs: ref.ms,
    positions: ref.positions,
  });
  if (!since.ok) return doubt(since.why, since.why === 'reference-mismatch');
  const { ok: _, ...sinceMidnight } = since;
  return {
    exact: true,
    how: 'flat-at-midnight',
    takenOut: dStr(dSub(dec(ref.perpCurve), dec(since.sum))),
    sinceMidnight,
    open: ref.positions.some(({ szi }) => szi !== 0),
  };
}

const doubt = (why: Doubt, again = false): PerpsBasis => ({ exact: false, why, again });
