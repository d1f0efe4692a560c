import { beforeEach, expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { fetchBorrowLendUserState } from '@/venue/userAccount';
import { forgetNothingLent, readLendingState } from './readLendingState';

vi.mock('@/venue/userAccount', { spy: true });
const venue = vi.mocked(fetchBorrowLendUserState);

const lends = (usdc: number) => {
  const token = { token: 0, supplyBasis: usdc, supplyValue: usdc, borrowBasis: 0, borrowValue: 0 };
  venue.mockResolvedValueOnce({ tokens: usdc > 0 ? [token] : [], health: 'healthy' });
};
beforeEach(() => {
  vi.useFakeTimers();
  fakeDevice();
  venue.mockReset().mockRejectedValue(new Error('503'));
});

test('a read that fails takes the total only from those who may have lent something', async () => {
  /** As after a start: the switch comes late, or not at all. */
  const isTold = async (earnEnabled: boolean | null) => {
    queryClient.removeQueries({ queryKey: queryKeys.builderFee });
    vi.spyOn(api, 'GET').mockImplementation((async () => {
      if (earnEnabled === null) throw new Error('503');
      return { data: { earnEnabled }, response: new Response() };
    }) as never);
    const told = readLendingState('0xA').then(
      () => true,
      () => false,
    );
    await vi.advanceTimersByTimeAsync(10_000); // the switch is asked for again
    return told;
  };
  expect(await isTold(false)).toBe(false); // nobody has ever looked
  lends(0);
  expect(await isTold(true)).toBe(true);
  expect([await isTold(false), await isTold(true), await isTold(null)]).toEqual([
    true,
    false,
    false,
  ]);
  lends(50);
  expect(await isTold(false)).toBe(true);
  expect(await isTold(false)).toBe(false);
  lends(0);
  await isTold(false);
  await forgetNothingLent('0xA');
  expect(await isTold(false)).toBe(false);
});
