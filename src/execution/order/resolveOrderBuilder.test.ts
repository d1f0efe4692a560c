import { beforeEach, expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { resolveOrderBuilder } from './resolveOrderBuilder';

const builder = { address: `0x${'bb'.repeat(20)}`, feeTenthsBps: 50 };
const fee = (status: string) => ({ status, orderBuilder: builder });
const read = vi.spyOn(api, 'GET');

beforeEach(() => {
  queryClient.clear();
  read.mockReset().mockReturnValue(new Promise(() => {}) as never); // a backend that hangs
});

test('an old status is good enough, and renewed for the next order', async () => {
  const updatedAt = Date.now() - 3_600_000;
  queryClient.setQueryData(queryKeys.builderFee, fee('approved'), { updatedAt });
  expect(await resolveOrderBuilder(false)).toEqual(builder);
  expect(await resolveOrderBuilder(true)).toEqual(builder);
  expect(read).toHaveBeenCalledTimes(1);
});

test('no reducing order waits for the fee, or fails because of it', async () => {
  expect(await resolveOrderBuilder(true)).toBeNull();
  queryClient.clear();
  queryClient.setQueryData(queryKeys.builderFee, fee('none'));
  expect(await resolveOrderBuilder(true)).toBeNull();
  expect(await resolveOrderBuilder(false)).toEqual(builder);
});

test('an opening order asks when nothing is known, and goes out without an answer', async () => {
  read.mockResolvedValueOnce({ data: fee('approved') } as never);
  expect(await resolveOrderBuilder(false)).toEqual(builder);
  queryClient.clear();
  read.mockRejectedValueOnce(new Error('no network'));
  expect(await resolveOrderBuilder(false)).toBeNull();
});

test('an opening order does not wait long for a backend that hangs', async () => {
  vi.useFakeTimers();
  const builder = resolveOrderBuilder(false);
  await vi.advanceTimersByTimeAsync(3000);
  expect(await builder).toBeNull();
  vi.useRealTimers();
});
