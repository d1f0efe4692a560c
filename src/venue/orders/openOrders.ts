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
  /** 0 where the venue did not say. */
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

/** `lane` names its dex in the error. */
export const parseFrontendOpenOrders = (answer: unknown, lane: string): FrontendOpenOrder[] =>
  readableRows(answer, openOrderOf, `frontendOpenOrders(${lane})`);

type NamedOrder = Pick<FrontendOpenOrder, 'oid' | 'coin' | 'side' | 'sz'>;

const isNamedOrder = recordOf<NamedOrder>({
  oid: isPositiveInteger,
  coin: isText,
  side: isSide,
  sz: isDecimal,
});

/**
 * A kind of order that is newer than this app may lack all the rest. It can be seen and cancelled all the
 * same, and whoever asks whether anything rests is told of it.
 */
function openOrderOf(row: unknown): FrontendOpenOrder | null {
  if (!isNamedOrder(row)) return null;
  const sent: Partial<Record<keyof FrontendOpenOrder, unknown>> = row;
  const { timestamp, orderType, triggerCondition, tif, cloid, children } = sent;
  const decimal = (value: unknown, otherwise = '0.0') =>
    isDecimal(value) ? (value as string) : otherwise;
  return {
    ...row,
    limitPx: decimal(sent.limitPx),
    origSz: decimal(sent.origSz, row.sz),
    triggerPx: decimal(sent.triggerPx),
    timestamp: isPositiveInteger(timestamp) ? timestamp : 0,
    orderType: isString(orderType) ? orderType : '',
    triggerCondition: isString(triggerCondition) ? triggerCondition : 'N/A',
    reduceOnly: sent.reduceOnly === true,
    isTrigger: sent.isTrigger === true,
    isPositionTpsl: sent.isPositionTpsl === true,
    tif: isString(tif) ? tif : null,
    cloid: isString(cloid) ? cloid : null,
    children: Array.isArray(children) ? children.map(stopOf).filter((child) => child !== null) : [],
  };
}

/** What waits for an order goes with it: of whatever kind it is, its user must not lose it unawares. */
function stopOf(child: unknown): FrontendOpenOrder | null {
  const order = openOrderOf(child);
  return order && { ...order, isTrigger: true };
}

/** How many rest, whatever they are. */
export function countOpenOrders(answer: unknown, lane: string): number {
  if (!Array.isArray(answer)) throw unrecognized(`openOrders(${lane})`);
  return answer.length;
}
