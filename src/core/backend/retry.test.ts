import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { appState } from '@/platform/appState';
import { queryClient } from '../cache/queryClient';
import { CONNECTIVITY_KEY } from './connectivity';
import { createRetry } from './retry';

let isActive: boolean;
let comeBack: () => void;

beforeEach(() => {
  vi.useFakeTimers();
  isActive = true;
  vi.spyOn(appState, 'isActive').mockImplementation(() => isActive);
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    comeBack = () => listener((isActive = true));
    return () => {};
  });
});
afterEach(() => {
  queryClient.clear();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

const setUp = () => {
  const again = vi.fn(() => retry.failed());
  const retry = createRetry(again, { longestMs: 10_000 });
  retry.failed();
  return { retry, again };
};

test('what fails is tried again ever more rarely, until it works', async () => {
  const { retry, again } = setUp();
  await vi.advanceTimersByTimeAsync(4000 + 8000 + 10_000 + 10_000);
  expect(again).toHaveBeenCalledTimes(4);
  retry.end();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(again).toHaveBeenCalledTimes(4);
});

test('it waits in the background, and goes at once when the app is back in front', async () => {
  const { again } = setUp();
  isActive = false;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(again).not.toHaveBeenCalled();
  comeBack();
  expect(again).toHaveBeenCalledTimes(1);
});

test('it goes at once when the backend answers again', async () => {
  queryClient.setQueryData(CONNECTIVITY_KEY, false);
  const { again } = setUp();
  queryClient.setQueryData(CONNECTIVITY_KEY, false);
  await vi.advanceTimersByTimeAsync(1);
  expect(again).not.toHaveBeenCalled();
  queryClient.setQueryData(CONNECTIVITY_KEY, true);
  await vi.advanceTimersByTimeAsync(1);
  expect(again).toHaveBeenCalledTimes(1);
});
