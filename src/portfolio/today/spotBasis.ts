import {
  dAbs,
  dAdd,
  dCmp,
  dec,
  dMul,
  dSign,
  dStr,
  dSub,
  ZERO,
  type ExactDecimal,
} from '@/lib/exactDecimal';
import { isUsdcToken } from '@/portfolio/fills/feeSplit';
import type { BasisRequest, Doubt } from './basisRequest';
import type { CoinStretch } from './coinStretches';

/** How much of today's profit coins had made before midnight. */
export type SpotBasis =
  | { exact: true; takenOut: string; traded: string; fees: string; fills: number }
  | { exact: false; why: Doubt };

/** Coins that are worth no more count as none. */
export const STRETCH_DUST_USDC = 1;

export function spotBasis(request: BasisRequest, allCoins: readonly CoinStretch[]): SpotBasis {
  const { ledger, sampleMs, coinsNow, spotPair } = request;
  if (!ledger) return doubt('ledger-incomplete');
  if (ledger.some(({ time, token }) => time > sampleMs && !isUsdcToken(token))) {
    return doubt('coin-transfer');
  }

  /** Null where nobody can say. */
  function isHeld(coin: string, size: ExactDecimal): boolean | null {
    if (dSign(size) === 0) return false;
    const markPx = spotPair(coin)?.markPx;
    if (!markPx || !(markPx > 0)) return null;
    return dCmp(dMul(dAbs(size), dec(markPx)), dec(STRETCH_DUST_USDC)) > 0;
  }

  const coins = allCoins.filter(({ isSpot }) => isSpot);
  for (const { coin, atSample, atMidnight } of coins) {
    const [wasHeld, isHeldOn] = [isHeld(coin, atSample), isHeld(coin, atMidnight)];
    if (!spotPair(coin)?.usdcQuoted || wasHeld === null || isHeldOn === null) {
      return doubt('spot-pair-unknown');
    }
    if (wasHeld) return doubt('not-flat-at-sample');
    if (isHeldOn) return doubt('not-flat-at-midnight');
  }
  const traded = new Set(coins.map(({ coin }) => coin));
  for (const { coin, total } of coinsNow) {
    if (traded.has(coin)) continue;
    const isHeldNow = Number.isFinite(total) ? isHeld(coin, dec(total)) : null;
    if (isHeldNow === null) return doubt('spot-pair-unknown');
    if (isHeldNow) return doubt('not-flat-at-sample');
  }

  const fills = coins.flatMap((coin) => coin.fills);
  // A buyer's fee in the coin is part of what was bought; a seller's has no sure price.
  if (fills.some(({ side, feeToken }) => side === 'A' && !isUsdcToken(feeToken))) {
    return doubt('fee-token');
  }
  const sum = (amounts: readonly number[]) =>
    amounts.reduce((total, amount) => dAdd(total, dec(amount)), ZERO);
  const profit = sum(fills.map(({ closedPnl }) => closedPnl));
  const fees = sum(fills.filter(({ feeToken }) => isUsdcToken(feeToken)).map(({ fee }) => fee));
  return {
    exact: true,
    takenOut: dStr(dSub(profit, fees)),
    traded: dStr(profit),
    fees: dStr(fees),
    fills: fills.length,
  };
}

const doubt = (why: Doubt): SpotBasis => ({ exact: false, why });
