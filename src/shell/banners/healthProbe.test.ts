import { environmentManager, QueryObserver } from '@tanstack/react-query';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { queryClient } from '@/core/cache/queryClient';
import { healthProbe } from './healthProbe';

let status: number | null;
let probedAt: number[];

beforeEach(() => {
  vi.useFakeTimers({ now: 0 });
  status = 200;
  probedAt = [];
  vi.stubGlobal('fetch', async () => {
    probedAt.push(Date.now() / 1000);
    if (status === null) throw new TypeError('Failed to fetch');
    return new Response(null, { status });
  });
});
afterEach(() => {
  queryClient.clear();
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

/** In seconds, the start of the stretch included. */
const probedUntil = async (seconds: number) => {
  await vi.advanceTimersByTimeAsync(seconds * 1000 - Date.now());
  return probedAt.splice(0);
};

test('the backend is probed every 15 seconds, and every 4 while it is silent or unwell', async () => {
  environmentManager.setIsServer(() => false);
  const stop = new QueryObserver(queryClient, healthProbe).subscribe(() => {});
  expect(await probedUntil(31)).toEqual([0, 15, 30]);
  status = null;
  expect(await probedUntil(59)).toEqual([45, 46, 50, 51, 55, 56]);
  status = 503;
  expect(await probedUntil(69)).toEqual([60, 64, 68]);
  status = 200;
  expect(await probedUntil(88)).toEqual([72, 87]);
  stop();
});
