/*
 * Follows a held target through the hook's two ways of letting go: the time limit running out, and
 * the owner reporting that the sheet has closed.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { useHeldSheetTarget } from './useHeldSheetTarget';

// Fake timers let the test stop one millisecond before the hold ends.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const later = (ms: number) => vi.advanceTimersByTimeAsync(ms);

describe('a sheet keeps its subject', () => {
  test('while it closes', async () => {
    // Made anew at each drawing, as callers do.
    const { result, rerender, act } = await renderHook(
      (id?: number) => useHeldSheetTarget(id ? { id } : null),
      { initialProps: 7 },
    );
    // 0 becomes a null target, which starts the closing while the old subject stays.
    await rerender(0);
    expect(result.current).toMatchObject({ target: { id: 7 }, open: false, closing: true });
    // The hold lasts 260 + 140 = 400 ms, so the subject is still there at 399.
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
    // A report that arrives while the target is still set must not drop it.
    await act(() => result.current.onClosed());
    expect(result.current.target).toBe('BTC');
    // The new target comes while the old one is still held, and replaces it without waiting.
    await rerender('');
    await rerender('ETH');
    expect(result.current).toMatchObject({ target: 'ETH', open: true });
    await rerender('');
    // No time is advanced here, so it is the report that ends the hold.
    await act(() => result.current.onClosed());
    expect(result.current).toMatchObject({ target: null, closing: false });
  });
});
