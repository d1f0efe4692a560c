import type { AccountInfo } from '../account/accountInfo';
import { laneName } from '../account/clearinghouse';
import type { InfoReadOptions } from '../connection/infoReads';
import { mapFrontendTriggerRows, type TriggerOrderRow } from './openOrderRows';
import { countOpenOrders, parseFrontendOpenOrders, type FrontendOpenOrder } from './openOrders';

export interface VenueOpenOrder {
  oid: number;
  /** Null for one that was placed without. */
  cloid: string | null;
  isBuy: boolean;
  limitPx: string;
  sz: string;
  reduceOnly: boolean;
  tif: string | null;
  isTrigger: boolean;
  /** What it was placed for. */
  origSz: string;
  /** The take profit and stop loss that wait for it, and go with it when it is cancelled. */
  stops: TriggerOrderRow[];
}

/** Reads of one dex; "" or nothing is the main one. */
export interface OrderReads {
  fetchFrontendOpenOrders(
    user: string,
    dex?: string | null,
    options?: InfoReadOptions,
  ): Promise<FrontendOpenOrder[]>;
  /** Null: it does not rest by itself. Children of other orders are not searched. */
  fetchVenueOpenOrder(
    user: string,
    oid: number,
    dex?: string | null,
    options?: InfoReadOptions,
  ): Promise<VenueOpenOrder | null>;
  fetchDexOpenOrderCount(
    user: string,
    dex?: string | null,
    options?: InfoReadOptions,
  ): Promise<number>;
}

export function createOrderReads({
  postAccountInfo,
}: Pick<AccountInfo, 'postAccountInfo'>): OrderReads {
  const ask = (
    type: 'frontendOpenOrders' | 'openOrders',
    user: string,
    dex: string,
    options?: InfoReadOptions,
    what = `${type}(${laneName(dex)})`,
  ) => postAccountInfo({ type, user, ...(dex && { dex }) }, options, what);

  return {
    async fetchFrontendOpenOrders(user, dex, options) {
      const lane = dex ?? '';
      const answer = await ask('frontendOpenOrders', user, lane, options);
      return parseFrontendOpenOrders(answer, laneName(lane));
    },
    async fetchVenueOpenOrder(user, oid, dex, options) {
      const lane = dex ?? '';
      const answer = await ask('frontendOpenOrders', user, lane, options, 'frontendOpenOrders');
      const order = parseFrontendOpenOrders(answer, laneName(lane)).find((row) => row.oid === oid);
      if (!order) return null;
      const { side, limitPx, sz, origSz, reduceOnly, isTrigger } = order;
      return {
        oid,
        cloid: order.cloid ?? null,
        isBuy: side === 'B',
        limitPx,
        sz,
        reduceOnly,
        tif: order.tif ?? null,
        isTrigger,
        origSz,
        stops: mapFrontendTriggerRows(order.children ?? []),
      };
    },
    async fetchDexOpenOrderCount(user, dex, options) {
      const lane = dex ?? '';
      const answer = await ask('openOrders', user, lane, options);
      return countOpenOrders(answer, laneName(lane));
    },
  };
}
