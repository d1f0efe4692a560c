import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { renderHook } from 'vitest-browser-react';
import { stage } from '../testStage';
import { ReloadLine } from './ReloadLine';
import { useDelayedFlag } from './useDelayedFlag';
import { useListRefresh } from './useListRefresh';
import { useQuietStuck } from './useQuietStuck';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const later = (ms: number) => vi.advanceTimersByTimeAsync(ms);

test('a delayed flag is true only once it has stayed true', async () => {
  const { result, rerender, act } = await renderHook(
    (flag?: boolean) => useDelayedFlag(flag ?? true, 250),
    { initialProps: true },
  );
  await act(() => later(249));
  expect(result.current).toBe(false);
  await rerender(false);
  await rerender(true);
  await act(() => later(249));
  expect(result.current).toBe(false);
  await act(() => later(1));
  expect(result.current).toBe(true);
  await rerender(false);
  expect(result.current).toBe(false);
});

test('a wait is stuck after its time, and after a tap again at once', async () => {
  const reload = vi.fn(() => Promise.reject(new Error('offline')));
  const { result, rerender, act } = await renderHook(
    (waiting?: boolean) => useQuietStuck(waiting ?? true, reload),
    { initialProps: true },
  );
  expect(result.current).toMatchObject({ waiting: true, stuck: false });
  await act(() => later(12_000));
  expect(result.current).toMatchObject({ waiting: false, stuck: true });
  await act(() => result.current.reload());
  expect(reload).toHaveBeenCalledTimes(1);
  expect(result.current).toMatchObject({ stuck: false, retrying: true });
  await act(() => later(3_000));
  expect(result.current).toMatchObject({ stuck: true, retrying: false });

  await rerender(false);
  await rerender(true);
  expect(result.current.stuck).toBe(false);
});

test('pull to refresh runs once at a time, and never longer than its cap', async () => {
  const action = vi.fn<() => unknown>(() => new Promise(() => {}));
  const { result, act } = await renderHook(() => useListRefresh(action));
  await act(() => result.current.onRefresh());
  await act(() => result.current.onRefresh());
  expect(action).toHaveBeenCalledTimes(1);
  await act(() => later(7_999));
  expect(result.current.refreshing).toBe(true);
  await act(() => later(1));
  expect(result.current.refreshing).toBe(false);

  action.mockImplementation(() => {
    throw new Error('offline');
  });
  await act(async () => result.current.onRefresh());
  expect(action).toHaveBeenCalledTimes(2);
  expect(result.current.refreshing).toBe(false);
  expect(vi.getTimerCount()).toBe(0);
});

test('a reload line stays away for three seconds after a press', async () => {
  const onRetry = vi.fn();
  await stage(<ReloadLine on onRetry={onRetry} />);
  const reload = page.getByRole('button', { name: 'Tap to reload' });
  await userEvent.click(reload);
  expect(onRetry).toHaveBeenCalledTimes(1);
  await expect.element(reload).not.toBeInTheDocument();
  await later(2_900);
  expect(reload.query()).toBeNull();
  await later(200);
  await expect.element(reload).toBeInTheDocument();
});
