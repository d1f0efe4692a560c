import { expect, test } from 'vitest';
import type { OrderListRow } from '@/core/overlay/overlay';
import { t } from '@/i18n/translator';
import type { BasicOrderRow, TriggerOrderRow } from '@/venue/orders/openOrderRows';
import { conditionalOrder, dbBasicRow, venueBasicRow } from './orderRows';

const NO_SIZES = {
  basicOrigSz: new Map<number, number>(),
  basicFilledSz: new Map<number, number>(),
};

const listed = (change: Partial<OrderListRow> = {}): OrderListRow => ({
  id: 'o1',
  symbol: 'BTC',
  side: 'buy',
  orderType: 'limit',
  state: 'resting',
  status: 'resting',
  limitPrice: '65000',
  notional: '130',
  filledSize: '',
  venueOrderId: '7',
  clientOrderId: '',
  ...change,
});

test.each([
  ['buy', true],
  ['long', true],
  ['sell', false],
  ['short', false],
] as const)('an order of side %s', (side, isBuy) => {
  expect(dbBasicRow(listed({ side }), NO_SIZES, t)).toMatchObject({ isBuy });
});

test('the venue knows the sizes of an order best', () => {
  expect(dbBasicRow(listed(), NO_SIZES, t, 5)).toMatchObject({
    typeTag: 'Limit',
    priceText: '65,000',
    qtyText: '0.002',
    filledText: '0',
    notionalText: '$130.00',
  });
  const sizes = { basicOrigSz: new Map([[7, 0.00201]]), basicFilledSz: new Map([[7, 1e-7]]) };
  expect(dbBasicRow(listed(), sizes, t, 5)).toMatchObject({
    qtyText: '0.00201',
    filledText: '0.0000001',
  });
});

test('a conditional order that has fired reads as what it became', () => {
  const fired = {
    orderType: 'trigger',
    triggerKind: 'entry',
    triggerFiredAt: '2026-01-01',
  } as const;
  expect(dbBasicRow(listed(fired), NO_SIZES, t)).toMatchObject({ typeTag: 'Limit' });
  const market = listed({ ...fired, triggerIsMarket: true, venueOrderId: '' });
  expect(dbBasicRow(market, NO_SIZES, t)).toMatchObject({
    typeTag: 'Market',
    priceText: 'Market',
    venueOrderId: null,
  });
});

test('an order that only the venue has', () => {
  const row = {
    oid: 9,
    isBuy: false,
    orderType: 'Limit',
    execution: 'limit',
  } as BasicOrderRow;
  const sizes = { limitPx: '100', origSz: '3', sz: '2.9' };
  expect(venueBasicRow({ ...row, ...sizes }, 'SOL', t, 2)).toMatchObject({
    typeTag: 'Limit',
    qtyText: '3',
    filledText: '0.1',
    notionalText: '$300.00',
  });
  const market = { ...row, ...sizes, orderType: 'Stop Market', execution: 'market' } as const;
  expect(venueBasicRow(market, 'SOL', t)).toMatchObject({
    priceText: 'Market',
    notionalText: '—',
  });
});

test.each([
  ['market', {}, { amountText: '$180.00', priceText: 'Market' }],
  ['limit', {}, { amountText: '$190.00', priceText: '95' }],
  ['market', { isPositionTpsl: true }, { amountText: '$180.00' }],
  [
    'market',
    { sz: '0.0', triggerCondition: '' },
    { amountText: 'Full position', conditionText: '90' },
  ],
] as const)('a conditional order: %s %o', (execution, change, texts) => {
  const row = { triggerCondition: 'Price below 90', triggerPx: '90', limitPx: '95', sz: '2' };
  const order = { ...row, execution, ...change } as TriggerOrderRow;
  expect(conditionalOrder(order, t, 6)).toMatchObject(texts);
});
