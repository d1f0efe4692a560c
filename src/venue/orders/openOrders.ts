import type { Side } from '@contract/venue';
import { isString, isText, recordOf } from '@/lib/checks';
import { isPositiveInteger } from '@/lib/wholeNumber';
import { isDecimal, isSide, readableRows, unrecognized } from '../answers';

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

/** What the venue tells of every order. */
type PlainOpenOrder = Pick<
  FrontendOpenOrder,
  'oid' | 'coin' | 'side' | 'limitPx' | 'sz' | 'origSz' | 'timestamp' | 'orderType'
>;

const isPlainOrder = recordOf<PlainOpenOrder>({
  oid: isPositiveInteger,
  coin: isText,
  side: isSide,
  limitPx: isDecimal,
  sz: isDecimal,
  origSz: isDecimal,
  timestamp: isPositiveInteger,
  orderType: isText,
});

/** `lane` names its dex in the error. */
export const parseFrontendOpenOrders = (answer: unknown, lane: string): FrontendOpenOrder[] =>
  readableRows(answer, openOrderOf, `frontendOpenOrders(${lane})`);

/** A kind of order that is newer than this app may lack the rest: it can be seen and cancelled. */
function openOrderOf(row: unknown): FrontendOpenOrder | null {
  if (!isPlainOrder(row)) return null;
  const sent: Partial<Record<keyof FrontendOpenOrder, unknown>> = row;
  const { triggerPx, triggerCondition, tif, cloid, children } = sent;
  return {
    ...row,
    triggerPx: isDecimal(triggerPx) ? (triggerPx as string) : '0.0',
    triggerCondition: isString(triggerCondition) ? triggerCondition : 'N/A',
    reduceOnly: sent.reduceOnly === true,
    isTrigger: sent.isTrigger === true,
    isPositionTpsl: sent.isPositionTpsl === true,
    tif: isString(tif) ? tif : null,
    cloid: isString(cloid) ? cloid : null,
    children: Array.isArray(children)
      ? children.map(openOrderOf).filter((child) => child !== null)
      : [],
  };
}

/** How many rest, whatever they are. */
export function countOpenOrders(answer: unknown, lane: string): number {
  if (!Array.isArray(answer)) throw unrecognized(`openOrders(${lane})`);
  return answer.length;
}
