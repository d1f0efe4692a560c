import { View } from 'react-native';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { page, userEvent } from 'vitest/browser';
import { ReloadLine } from './ReloadLine';
import { SheetStatusLine } from '../sheets/SheetStatusLine';
import { stage, takePictures, until } from '../testStage';
import { useDelayedFlag } from './useDelayedFlag';
import { useHeldSheetTarget } from '../sheets/useHeldSheetTarget';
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

describe('a sheet keeps its subject', () => {
  test('while it closes', async () => {
    // Made anew at each drawing, as callers do.
    const { result, rerender, act } = await renderHook(
      (id?: number) => useHeldSheetTarget(id ? { id } : null),
      { initialProps: 7 },
    );
    await rerender(0);
    expect(result.current).toMatchObject({ target: { id: 7 }, open: false, closing: true });
    await act(() => later(399));
    expect(result.current.target).toEqual({ id: 7 });
    await act(() => later(1));
    expect(result.current).toMatchObject({ target: null, closing: false });
  });

  test('until it has closed, and takes a new one at once', async () => {
    const { result, rerender, act } = await renderHook(
      (id?: string) => useHeldSheetTarget(id || null),
      { initialProps: 'BTC' },
    );
    await act(() => result.current.onClosed());
    expect(result.current.target).toBe('BTC');
    await rerender('');
    await rerender('ETH');
    expect(result.current).toMatchObject({ target: 'ETH', open: true });
    await rerender('');
    await act(() => result.current.onClosed());
    expect(result.current).toMatchObject({ target: null, closing: false });
  });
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

test('a status row is as high whatever it says', async () => {
  const kinds = ['idle', 'checking', 'reload', 'error', 'info'] as const;
  const text = 'The price moved too far. Check your order and try again.';
  await stage(
    <View style={{ padding: 16, gap: 8 }}>
      {kinds.map((kind) => (
        <SheetStatusLine key={kind} kind={kind} text={text} onReload={() => {}} testID={kind} />
      ))}
      <SheetStatusLine kind="error" text={`${text} ${text}`} lines={2} testID="two lines" />
    </View>,
  );
  const heightOf = (id: string) => page.getByTestId(id).element().getBoundingClientRect().height;
  expect(kinds.map(heightOf)).toEqual([24, 24, 24, 24, 24]);
  expect(heightOf('two lines')).toBe(40);
  await until(() => expect(page.getByRole('button').elements()).toHaveLength(1));
  await later(200);
  await takePictures('sheet-status');
});
