import { expect, test } from 'vitest';
import type { OrderListRow } from '@/core/overlay/overlay';
import { isSale, orderTitle, stateLabel, workingOrders } from './workingOrders';

const order = (changes: Partial<OrderListRow> = {}): OrderListRow => ({
  id: '1',
  symbol: 'BTC',
  side: 'buy',
  orderType: 'limit',
  state: 'resting',
  status: 'resting',
  limitPrice: '64000',
  notional: '640',
  filledSize: '0',
  venueOrderId: '7',
  clientOrderId: '',
  ...changes,
});

test('only what may still be filled in this market is listed', () => {
  const rows = [
    order({ id: 'resting' }),
    order({ id: 'older backend', state: '' }),
    order({ id: 'waiting', state: 'pending_activation' }),
    order({ id: 'filled', state: 'filled', status: 'filled' }),
    order({ id: 'elsewhere', symbol: 'ETH' }),
  ];
  const listed = workingOrders(rows, 'BTC');
  expect(listed.map(({ id }) => id)).toEqual(['resting', 'older backend', 'waiting']);
  expect(listed.map(stateLabel)).toEqual(['RESTING', 'RESTING', 'PENDING']);
});

test.each<[string, Partial<OrderListRow>]>([
  ['BUY limit @ $64,000.00', {}],
  ['SELL limit @ $0.012346', { side: 'sell', limitPrice: '0.012346' }],
  ['SELL limit @ $64,000.00', { side: 'short' }], // one that was placed a moment ago
  ['BUY limit @ $64,000.00', { side: 'long' }],
  ['BUY limit', { limitPrice: '' }],
  ['SELL trigger', { side: 'sell', orderType: 'trigger' }],
  ['SELL take profit', { side: 'sell', orderType: 'trigger', triggerKind: 'tp' }],
  ['BUY stop loss', { orderType: 'trigger', triggerKind: 'sl' }],
])('%s', (title, changes) => {
  expect(orderTitle(order(changes))).toBe(title);
  expect(isSale(order(changes))).toBe(title.startsWith('SELL'));
});
