import { buildOrderAction } from '@/signing/actions/orderActions';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import type { DurableOrderIntent } from '../intents/orderIntent';

export const ANN = `0x${'Aa'.repeat(20)}`;
export const CLOID = `0x${'ab'.repeat(16)}`;
export const SIGNATURE = { r: '0x11', s: '0x22', v: 27 } as const;

export const orderParams = (terms: Partial<SignedOrderParams> = {}): SignedOrderParams => ({
  symbol: 'BTC',
  side: 'long',
  price: '100',
  size: '2',
  reduceOnly: false,
  tif: 'Gtc',
  clientOrderId: CLOID,
  collateral: '20.00',
  leverage: '10',
  reviewedEntryPrice: '100',
  quoteAgeMs: 0,
  ...terms,
});

/** Signed at the given time, and good for 90 seconds. */
export function orderIntent(
  at = 1_790_000_000_000,
  { tpsl, trigger }: Partial<SignedOrderParams> = {},
): DurableOrderIntent {
  const terms = { assetIndex: 0, isBuy: true, price: '100', size: '2', reduceOnly: false };
  const action = buildOrderAction({ ...terms, cloid: CLOID, tpsl, trigger });
  const expiresAfter = at + 90_000;
  return {
    surface: 'order-ticket',
    user: ANN,
    cloid: CLOID,
    params: orderParams({ tpsl, trigger }),
    at,
    signed: { action, nonce: at, signature: SIGNATURE, expiresAfter },
    expiresAt: expiresAfter,
    legs: tpsl ? 3 : 1,
  };
}
