import { isRecord } from '@/lib/record';
import type { BracketLeg, OrderBuilder, TimeInForce, Trigger } from './orderActions';
import { intentAssetClass, isSpotIntentParams, type SpotIntentParams } from './spotIntentParams';

/** One order for a perpetual, as the ticket hands it over. It is also kept on the device and booked. */
export interface SignedOrderParams {
  symbol: string;
  /** Of the order, not of a position: "long" buys. */
  side: 'long' | 'short';
  /** Both as `formatHlPrice` and `formatHlSize` write them: the venue can read no other form. */
  price: string;
  size: string;
  reduceOnly: boolean;
  /** Absent for market and conditional orders. */
  tif?: TimeInForce;
  /** Must be there for an order that is to rest. */
  clientOrderId?: string;
  /** Absent: the one that the backend offers. */
  builder?: OrderBuilder;
  tpsl?: { tp?: BracketLeg; sl?: BracketLeg };
  /** Makes it a conditional order. */
  trigger?: Trigger;
  /** The margin that the order needs, in USDC with 2 decimals. */
  collateral: string;
  leverage: string;
  reviewedEntryPrice: string;
  quoteAgeMs: number;
}

export type OrderParams = SignedOrderParams | SpotIntentParams;

/** The order itself, and its take profit and stop loss. */
export const expectedLegsFromParams = ({ tpsl }: Pick<SignedOrderParams, 'tpsl'>): number =>
  1 + (tpsl?.tp ? 1 : 0) + (tpsl?.sl ? 1 : 0);

/*
 * Params that come back from the device may lack anything: an old version of the app wrote them.
 */

/** Null for a spot order, and for one that names no market. */
export const perpParamsOf = (params: unknown): SignedOrderParams | null =>
  isRecord(params) &&
  intentAssetClass(params) === 'perp' &&
  typeof params.symbol === 'string' &&
  params.symbol !== ''
    ? (params as unknown as SignedOrderParams)
    : null;

export const spotParamsOf = (params: unknown): SpotIntentParams | null =>
  isSpotIntentParams(params) ? params : null;

export const isReducing = (params: unknown): boolean =>
  isRecord(params) && params.reduceOnly === true;
