/*
 * Adds up what fills brought and cost, in exact decimals that become text only in the results. A
 * single fill is treated as an order of one, so both follow the same sums, and the day's figures
 * share `takings` with them. Fees are subtracted from the closing profit once, as a whole.
 */
import {
  AVG_PRICE_PLACES,
  dAdd,
  dDiv,
  dec,
  dMul,
  dSign,
  dStr,
  dSub,
  ZERO,
} from '@/lib/exactDecimal';
import { isVenueSpotCoin } from '@/lib/venueCoin';
import type { UserFill } from '@/venue/history/fills';
import { feeSplit, feeTokenOf, type FeeSplit } from './feeSplit';
import type { FundingEntry } from './fundingIndex';

/** What fills have brought and cost; all amounts of this file are decimal texts. */
interface Takings {
  closingPnl: string;
  fees: FeeSplit;
}

interface FillFigures extends Takings {
  notional: string;
  /** After fees. */
  realized: string;
  feeToken: string;
}

interface OrderFigures extends FillFigures {
  fills: number;
  filledSz: string;
  /** Null when nothing was filled. */
  avgPx: string | null;
}

interface TodayRealized extends Takings {
  /** Null, as the total, when it is not known. */
  funding: string | null;
  total: string | null;
}

export function fillFigures(fill: UserFill): FillFigures {
  const { notional, closingPnl, fees, realized, feeToken } = orderFigures([fill]);
  return { notional, closingPnl, fees, realized, feeToken };
}

/** @param fills all of one order */
export function orderFigures(fills: readonly UserFill[]): OrderFigures {
  const filled = sum(fills.map(({ sz }) => sz));
  // Size 2 at 100 and size 1 at 130 make 330, so the average price is 330 / 3 = 110.
  const notional = fills.map(({ px, sz }) => dMul(dec(px), dec(sz))).reduce(dAdd, ZERO);
  const { closingPnl, fee, fees } = takings(fills);
  // An empty list gives zero sums and a null `avgPx`, which also avoids dividing by zero.
  return {
    fills: fills.length,
    filledSz: dStr(filled),
    notional: dStr(notional),
    avgPx: dSign(filled) === 0 ? null : dStr(dDiv(notional, filled, AVG_PRICE_PLACES)),
    closingPnl: dStr(closingPnl),
    fees,
    realized: dStr(dSub(closingPnl, fee)),
    feeToken: fills[0] ? feeTokenOf(fills[0]) : 'USDC',
  };
}

/** What the perpetual trades since the start of a day have brought. */
export function todayRealized(
  fills: readonly UserFill[],
  funding: readonly FundingEntry[] | null,
  dayStart: number,
): TodayRealized {
  // A fill at exactly `dayStart` belongs to the day.
  const today = fills.filter(({ coin, time }) => time >= dayStart && !isVenueSpotCoin(coin));
  const { closingPnl, fee, fees } = takings(today);
  // A null list stays null and makes the total null too, whereas an empty list is known and sums
  // to zero.
  const paid =
    funding && sum(funding.filter(({ time }) => time >= dayStart).map(({ usdc }) => usdc));
  return {
    closingPnl: dStr(closingPnl),
    fees,
    funding: paid && dStr(paid),
    total: paid && dStr(dAdd(dSub(closingPnl, fee), paid)),
  };
}

function takings(fills: readonly UserFill[]) {
  // The fee already contains the builder's part: a fee of 3 with a builder fee of 1 splits into 2
  // for the venue and 1 for the builder.
  const fee = sum(fills.map((fill) => fill.fee));
  const builder = sum(fills.map(({ builderFee }) => builderFee));
  return {
    closingPnl: sum(fills.map(({ closedPnl }) => closedPnl)),
    fee,
    fees: feeSplit(fee, builder),
  };
}

const sum = (amounts: readonly (string | number)[]) => amounts.map(dec).reduce(dAdd, ZERO);
