import type { Side } from '@contract/venue';
import { isFlag, isString, isText, listOf, maybe, recordOf } from '@/lib/checks';
import { isPositiveInteger } from '@/lib/wholeNumber';
import { accept, isDecimal, isSide } from '../answers';

/** A resting order as the venue lists it. */
export interface FrontendOpenOrder {
  /** Above 2 to the power 32: no bit operations on it. */
  oid: number;
  coin: string;
  /** "B" buys. */
  side: Side;
  limitPx: string;
  /** What is left of it. */
  sz: string;
  origSz: string;
  triggerPx: string;
  timestamp: number;
  orderType: string;
  triggerCondition: string;
  reduceOnly: boolean;
  isTrigger: boolean;
  /** It closes the position, whatever its size is by then. */
  isPositionTpsl: boolean;
  tif?: string | null;
  cloid?: string | null;
  /** The take profit and stop loss that wait for this order. */
  children?: FrontendOpenOrder[];
}

type PlainOpenOrder = Pick<
  FrontendOpenOrder,
  'oid' | 'coin' | 'side' | 'limitPx' | 'sz' | 'origSz' | 'timestamp'
>;

const PLAIN_FIELDS = {
  oid: isPositiveInteger,
  coin: isText,
  side: isSide,
  limitPx: isDecimal,
  sz: isDecimal,
  origSz: isDecimal,
  timestamp: isPositiveInteger,
};

const isOpenOrder: (row: unknown) => row is FrontendOpenOrder = recordOf<FrontendOpenOrder>({
  ...PLAIN_FIELDS,
  triggerPx: isDecimal,
  orderType: isText,
  triggerCondition: isString,
  reduceOnly: isFlag,
  isTrigger: isFlag,
  isPositionTpsl: isFlag,
  tif: maybe(isString),
  cloid: maybe(isString),
  children: (rows) => rows === undefined || isOpenOrderList(rows),
});
const isOpenOrderList = listOf(isOpenOrder);

/** The answer as it was sent. `lane` names its dex in the error. */
export const parseFrontendOpenOrders = (answer: unknown, lane: string): FrontendOpenOrder[] =>
  accept(answer, isOpenOrderList, `frontendOpenOrders(${lane})`);

export const parsePlainOpenOrders = (answer: unknown, lane: string): PlainOpenOrder[] =>
  accept(answer, listOf(recordOf<PlainOpenOrder>(PLAIN_FIELDS)), `openOrders(${lane})`);
