import { afterEach, expect, test, vi } from 'vitest';
import { invalidate, queryClient, readOnceAfter } from './queryClient';
import { queryKeys } from './queryKeys';

const reread = vi.spyOn(queryClient, 'invalidateQueries');
afterEach(() => reread.mockClear());

test('twenty changes in a row have each list read once, at their end', async () => {
  await readOnceAfter(async () => {
    for (let n = 0; n < 20; n++) {
      await Promise.resolve();
      invalidate(queryKeys.positions, queryKeys.orders);
    }
    expect(reread).not.toHaveBeenCalled();
  });
  expect(reread.mock.calls).toEqual([
    [{ queryKey: queryKeys.positions }],
    [{ queryKey: queryKeys.orders }],
  ]);
});

test('changes that fail midway have the lists read again, too', async () => {
  const changes = readOnceAfter(async () => {
    invalidate(queryKeys.orders);
    throw new Error('stopped');
  });
  await expect(changes).rejects.toThrow('stopped');
  expect(reread).toHaveBeenCalledOnce();
  invalidate(queryKeys.orders);
  expect(reread).toHaveBeenCalledTimes(2);
});
