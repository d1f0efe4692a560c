import { expect, test } from 'vitest';
import { orderParams } from '../testing/fakeOrder';
import {
  isOwnRecentOrderAck,
  noteOwnOrderAck,
  noteRefusedOrder,
  takeRefusedOrder,
} from './ownOrderAcks';

test('an order that the user saw filled is known for half a minute', () => {
  noteOwnOrderAck(123, 1000);
  expect(isOwnRecentOrderAck('123', 31_000)).toBe(true);
  expect(isOwnRecentOrderAck(123, 31_001)).toBe(false);
  for (const other of ['12x', '', 0, null, 124])
    expect(isOwnRecentOrderAck(other, 1000)).toBe(false);
});

test('a refusal that the user has read is no news, but that of a stop is', () => {
  const news = { coin: 'BTC', side: 'buy', sz: '2.0', status: 'perpMarginRejected' };
  noteRefusedOrder(orderParams(), 1000);
  for (const other of [
    { side: 'sell' },
    { sz: '1' },
    { coin: 'ETH' },
    { status: 'canceled' },
    { status: 'marketOrderNoLiquidityRejected' },
  ]) {
    expect(takeRefusedOrder({ ...news, ...other }, 1000)).toBe(false);
  }
  expect([1000, 1000].map((now) => takeRefusedOrder(news, now))).toEqual([true, false]);
  noteRefusedOrder(orderParams(), 1000);
  expect(takeRefusedOrder(news, 31_001)).toBe(false);
  // Of a close too.
  noteRefusedOrder(orderParams({ reduceOnly: true }), 1000);
  expect(takeRefusedOrder({ ...news, status: 'iocCancelRejected' }, 1000)).toBe(true);
});
