import { expect, test, vi } from 'vitest';
import type { FrontendOpenOrder } from '../orders/openOrders';
import { spotOpenOrdersFromVenue } from './spotOpenOrders';

const order = (fields: Partial<FrontendOpenOrder>): FrontendOpenOrder => ({
  oid: 1,
  coin: '@107',
  side: 'B',
  limitPx: '25',
  sz: '1',
  origSz: '1',
  triggerPx: '0.0',
  timestamp: 5,
  orderType: 'Limit',
  triggerCondition: 'N/A',
  reduceOnly: false,
  isTrigger: false,
  isPositionTpsl: false,
  tif: null,
  cloid: null,
  ...fields,
});

test('of all open orders only those of spot pairs are listed', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const orders = [
    order({ coin: 'BTC' }),
    order({ isTrigger: true }),
    order({ coin: 'HYPE/USDC', oid: 3 }),
    order({ coin: 'PURR/USDC', side: 'A', tif: 'Alo', cloid: '0xab' }),
  ];
  expect(spotOpenOrdersFromVenue(orders)).toMatchObject([
    { pairIndex: 0, side: 'sell', tif: 'Alo', clientOrderId: '0xab' },
  ]);
  expect(warn.mock.calls).toEqual([
    ['[spot] open order 3 on an unindexable spot coin HYPE/USDC — not listed'],
  ]);
  warn.mockRestore();
});

test.each([
  ['1.5', '0.5', '1'],
  ['0.3', '0.2', '0.1'],
  ['0.00000002', '0.00000001', '0.00000001'],
  ['0.5', '1', '0'],
])('of %s placed and %s left, %s is filled', (origSz, sz, filledSize) => {
  expect(spotOpenOrdersFromVenue([order({ origSz, sz })])).toMatchObject([
    { pairIndex: 107, side: 'buy', tif: 'Gtc', size: origSz, remaining: sz, filledSize },
  ]);
});
