import { environmentManager, QueryObserver } from '@tanstack/react-query';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { queryClient } from '@/core/cache/queryClient';
import { healthProbe } from './healthProbe';

let isUp: boolean;
let probedAt: number[];

beforeEach(() => {
  vi.useFakeTimers({ now: 0 });
  isUp = true;
  probedAt = [];
  vi.stubGlobal('fetch', async () => {
    probedAt.push(Date.now() / 1000);
    if (!isUp) throw new TypeError('Failed to fetch');
    return new Response(null, { status: 503 });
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

test('the backend is probed every 15 seconds, and every 5 with one repeat while it is silent', async () => {
  environmentManager.setIsServer(() => false);
  const stop = new QueryObserver(queryClient, healthProbe).subscribe(() => {});
  expect(await probedUntil(31)).toEqual([0, 15, 30]);
  isUp = false;
  expect(await probedUntil(59)).toEqual([45, 46, 51, 52, 57, 58]);
  isUp = true;
  expect(await probedUntil(94)).toEqual([63, 78, 93]);
  stop();
});
