import { expect, test } from 'vitest';
import type { FrontendOpenOrder } from '@/venue/orders/openOrders';
import { assertBracketsSeen } from './cancelScope';

const stop = (oid: number, orderType: string) =>
  ({ coin: 'SOL', oid, orderType, isTrigger: true, reduceOnly: true }) as FrontendOpenOrder;

test('a take profit stays while an unseen stop loss is in the way of what is armed next', () => {
  const open = [stop(1, 'Take Profit Market'), stop(2, 'Stop Market')];
  const takeProfit = [{ symbol: 'SOL', venueOrderId: '1' }];
  expect(() => assertBracketsSeen(open, takeProfit)).not.toThrow();
  expect(() => assertBracketsSeen(open, takeProfit, ['tp', 'sl'])).toThrow(/nothing was changed/);
});
