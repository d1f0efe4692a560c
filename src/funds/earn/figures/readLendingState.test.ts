import { beforeEach, expect, test, vi } from 'vitest';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { fetchBorrowLendUserState } from '@/venue/userAccount';
import { readLendingState } from './readLendingState';

vi.mock('@/venue/userAccount', { spy: true });
const venue = vi.mocked(fetchBorrowLendUserState);

const lends = (usdc: number) => {
  const token = { token: 0, supplyBasis: usdc, supplyValue: usdc, borrowBasis: 0, borrowValue: 0 };
  venue.mockResolvedValueOnce({ tokens: usdc > 0 ? [token] : [], health: 'healthy' });
};
beforeEach(() => {
  fakeDevice();
  venue.mockReset().mockRejectedValue(new Error('503'));
});

test('a read that fails takes the total only from those who may have lent something', async () => {
  const isTold = (isOffered: boolean) =>
    readLendingState('0xA', { isOffered }).then(
      () => true,
      () => false,
    );
  expect(await isTold(false)).toBe(false); // nobody has ever looked
  lends(0);
  expect(await isTold(true)).toBe(true);
  expect([await isTold(false), await isTold(true)]).toEqual([true, false]);
  lends(50);
  expect(await isTold(false)).toBe(true);
  expect(await isTold(false)).toBe(false);
});
