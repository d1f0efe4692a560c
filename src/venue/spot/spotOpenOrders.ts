import { dec, dStr } from '@/lib/exactDecimal';
import { isVenueSpotCoin } from '@/lib/venueCoin';
import { mapBasicOrderRows, type BasicOrderRow } from '../orders/openOrderRows';
import type { FrontendOpenOrder } from '../orders/openOrders';

/** A resting spot order. */
export interface SpotOpenOrder {
  oid: number;
  /** The venue's: "@107", "PURR/USDC". */
  coin: string;
  pairIndex: number;
  side: 'buy' | 'sell';
  price: string;
  /** As it was placed. */
  size: string;
  remaining: string;
  filledSize: string;
  tif: 'Alo' | 'Ioc' | 'Gtc';
  /** Empty without one. */
  clientOrderId: string;
  /** 0 for a row of the app's own. */
  timestamp: number;
  orderType: string;
  /** The app's own row, for an order that the venue has accepted and not listed yet. */
  optimistic?: boolean;
}

export const spotOpenOrdersFromVenue = (orders: readonly FrontendOpenOrder[]): SpotOpenOrder[] =>
  spotOpenOrders(mapBasicOrderRows(orders));

/** Those of spot pairs. */
export function spotOpenOrders(orders: readonly BasicOrderRow[]): SpotOpenOrder[] {
  return orders
    .filter(({ coin }) => isVenueSpotCoin(coin))
    .flatMap((order) => {
      const { oid, coin, isBuy, limitPx, origSz, sz, tif, cloid, timestamp, orderType } = order;
      const pairIndex = spotPairIndexOfCoin(coin);
      if (pairIndex === null) {
        console.warn(`[spot] open order ${oid} on an unindexable spot coin ${coin} — not listed`);
        return [];
      }
      return {
        oid,
        coin,
        pairIndex,
        side: isBuy ? 'buy' : 'sell',
        price: limitPx,
        size: origSz,
        remaining: sz,
        filledSize: filledSize(Number(origSz), Number(sz)),
        tif: tif === 'Alo' || tif === 'Ioc' ? tif : 'Gtc',
        clientOrderId: cloid ?? '',
        timestamp,
        orderType,
      };
    });
}

/** Null for a coin that is no spot pair, or one named in a way that tells no index. */
export function spotPairIndexOfCoin(coin: string): number | null {
  if (coin === 'PURR/USDC') return 0;
  const digits = /^@(\d+)$/.exec(coin)?.[1];
  return digits === undefined ? null : Number(digits);
}

const SIZE_DECIMALS = 8;

const filledSize = (placed: number, left: number): string =>
  left >= 0 && placed >= left ? dStr(dec((placed - left).toFixed(SIZE_DECIMALS))) : '0';
