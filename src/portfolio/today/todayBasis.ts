import { dAdd, dec, dStr, ZERO } from '@/lib/exactDecimal';
import type { BasisRequest } from './basisRequest';
import { coinStretches, type CoinStretch } from './coinStretches';
import { perpsBasis, type PerpsBasis } from './perpsBasis';
import { spotBasis, type SpotBasis } from './spotBasis';

/**
 * Today's profit is counted from the venue's last sample before midnight. This is how much of it
 * belongs to yesterday, as far as it can be told to the cent. Amounts are decimal texts.
 */
export interface TodayBasis {
  /** What is known of both parts; "0" when nothing is. */
  takenOut: string;
  perps: PerpsBasis;
  spot: SpotBasis;
}

export function todayBasis(request: BasisRequest): TodayBasis {
  const { sampleMs, dayStartMs, fills, fillsComplete } = request;
  if (sampleMs >= dayStartMs) {
    const nothing = { exact: true, takenOut: '0', traded: '0', fees: '0', fills: 0 } as const;
    return {
      takenOut: '0',
      perps: { ...nothing, how: 'flat-at-both', funding: '0' },
      spot: nothing,
    };
  }
  if (!fillsComplete) return refused('fills-incomplete');
  // Nobody can say whether the sample knows it.
  if (fills.some(({ time }) => time === sampleMs)) return refused('fill-at-sample');

  const coins: CoinStretch[] = coinStretches(request);
  const perps = perpsBasis(request, coins);
  const spot = spotBasis(request, coins);
  const exact = [perps, spot].flatMap((part) => (part.exact ? [dec(part.takenOut)] : []));
  return { takenOut: dStr(exact.reduce(dAdd, ZERO)), perps, spot };
}

const refused = (why: 'fills-incomplete' | 'fill-at-sample'): TodayBasis => ({
  takenOut: '0',
  perps: { exact: false, why, again: false },
  spot: { exact: false, why },
});
