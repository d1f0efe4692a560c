import { expect, test } from 'vitest';
import type { UserFill } from '@/venue/history/fills';
import type { OrderRow } from '../orders/orderRows';
import { orderSums } from './orderDetail';

const order = (status: string, filledSz: number) => ({ status, filledSz }) as OrderRow;
const fill = { px: 1, sz: 2, fee: 0.3, builderFee: 0.1, closedPnl: -5, feeToken: '' } as UserFill;

test('nothing is said of the costs of an order while some of its fills are not listed', () => {
  expect(orderSums(order('filled', 2), [])).toBeNull();
  expect(orderSums(order('canceled', 1), [])).toBeNull();
  expect(orderSums(order('canceled', 0), [])).toMatchObject({ venueFee: 0, closedPnl: 0 });
  expect(orderSums(order('filled', 6), [fill, fill])).toBeNull();
  expect(orderSums(order('filled', 4), [fill, fill])).toEqual({
    venueFee: 0.4,
    builderFee: 0.2,
    closedPnl: -10,
    feeToken: 'USDC',
  });
});
