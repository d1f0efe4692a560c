import type { Side } from '@contract/venue';
import { isFlag, isString, isText, maybe, recordOf } from '@/lib/checks';
import { isPositiveInteger } from '@/lib/wholeNumber';
import { asSent, isDecimal, isSide, readableRows } from '../answers';

/** One change of an order's status, as the venue sent it. */
export interface HistoricalOrder {
  order: HistoricalOrderTerms;
  status: string;
  statusTimestamp: number;
}

interface HistoricalOrderTerms {
  oid: number;
  timestamp: number;
  coin: string;
  side: Side;
  limitPx: string;
  /** What was left of it. */
  sz: string;
  origSz: string;
  /** "0.0" for a plain order. */
  triggerPx?: string | null;
  orderType: string;
  tif?: string | null;
  reduceOnly: boolean;
}

export const parseHistoricalOrders = (answer: unknown): HistoricalOrder[] =>
  readableRows(answer, asSent(isHistoricalOrder), 'historicalOrders');

const isHistoricalOrder = recordOf<HistoricalOrder>({
  order: recordOf<HistoricalOrderTerms>({
    oid: isPositiveInteger,
    timestamp: isPositiveInteger,
    coin: isText,
    side: isSide,
    limitPx: isDecimal,
    sz: isDecimal,
    origSz: isDecimal,
    triggerPx: maybe(isDecimal),
    orderType: isText,
    tif: maybe(isString),
    reduceOnly: isFlag,
  }),
  status: isText,
  statusTimestamp: isPositiveInteger,
});
