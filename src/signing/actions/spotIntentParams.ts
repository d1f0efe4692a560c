/*
 * Describes a stored spot order and checks at run time that an unknown value is one.
 * `intentAssetClass` only tells the two classes apart, whereas `isSpotIntentParams` looks at the
 * fields too.
 */
import { isOneOf, isText } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { isWholeNumber } from '@/lib/wholeNumber';
import type { AssetClass } from '../markets/assetClass';
import type { OrderBuilder, TimeInForce } from './orderActions';

/** A signed spot order as it is kept on the device, to be signed again or booked later. */
export interface SpotIntentParams {
  assetClass: 'spot';
  pairIndex: number;
  baseToken: number;
  quoteToken: number;
  side: 'buy' | 'sell';
  size: string;
  price: string;
  tif: TimeInForce;
  clientOrderId: string;
  builder?: OrderBuilder;
}

/** Perpetual orders name no class. */
export const intentAssetClass = (params: unknown): AssetClass =>
  isRecord(params) && params.assetClass === 'spot' ? 'spot' : 'perp';

/**
 * Further keys do no harm, but one field of the wrong form refuses the whole value.
 */
export const isSpotIntentParams = (value: unknown): value is SpotIntentParams =>
  isRecord(value) &&
  value.assetClass === 'spot' &&
  [value.pairIndex, value.baseToken, value.quoteToken].every(isWholeNumber) &&
  (value.side === 'buy' || value.side === 'sell') &&
  [value.size, value.price].every(isDecimalText) &&
  isOneOf('Gtc', 'Ioc', 'Alo')(value.tif) &&
  isText(value.clientOrderId) &&
  (value.builder === undefined || isBuilder(value.builder));

/**
 * '20' and '1.5' pass; the number 1.5, '1e3' and '-1' do not. Zero passes.
 */
const isDecimalText = (value: unknown): boolean =>
  typeof value === 'string' && /^\d+(\.\d+)?$/.test(value);

/**
 * Looks at the types alone; the pin and the fee limit are not checked here.
 */
const isBuilder = (value: unknown): boolean =>
  isRecord(value) && typeof value.address === 'string' && typeof value.feeTenthsBps === 'number';
