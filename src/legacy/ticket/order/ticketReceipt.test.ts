import type { ServerQuote } from '@contract/backend';
import { expect, test } from 'vitest';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import { signedReceipt } from './ticketReceipt';

const quote: ServerQuote = {
  entryPrice: '100',
  size: '2',
  notional: '200',
  venueFee: '0.1',
  vorloFee: { netVorloFee: '0.04' },
  liquidationPrice: '70',
  warnings: [],
};
const params: SignedOrderParams = {
  symbol: 'HYPE',
  side: 'long',
  price: '105',
  size: '2',
  reduceOnly: false,
  collateral: '40',
  leverage: '5',
  reviewedEntryPrice: '100',
  quoteAgeMs: 0,
};
const isIsolated = true;
const filled = { status: 'filled', venueOrderId: 7 } as const;

test.each([
  ['half of it filled', { ...filled, totalSz: '1', avgPx: '102' }, params, [1, 102]],
  ['the venue did not say how much', filled, params, [2, 100]],
  ['it rests', { ...filled, status: 'resting' }, { ...params, price: '90', tif: 'Alo' }, [2, 90]],
] as const)('a receipt where %s', (_case, outcome, sent, [size, price]) => {
  expect(signedReceipt({ params: sent, outcome, isIsolated }, quote, 0)).toMatchObject({
    size,
    price,
  });
});

test('after a jump the liquidation price is that of the fill', () => {
  const outcome = { ...filled, avgPx: '60' };
  expect(signedReceipt({ params, outcome, isIsolated }, quote, 0).liquidation).toBe(42);
  // All of the account stands behind a cross position: a small one may have none.
  const cross = signedReceipt({ params, outcome, isIsolated: false }, quote, 0);
  expect(cross).not.toHaveProperty('liquidation');
});

test('fees are those of what has filled, and an order that rests has paid none', () => {
  const half = signedReceipt(
    { params, isIsolated, outcome: { ...filled, totalSz: '1' } },
    quote,
    0,
  );
  expect(half.fees).toEqual({ venue: 0.05, vorlo: 0.02 });
  const resting = signedReceipt(
    { params, isIsolated, outcome: { ...filled, status: 'resting' } },
    quote,
    0,
  );
  expect(resting).not.toHaveProperty('fees');
  expect(resting).not.toHaveProperty('liquidation');
});
