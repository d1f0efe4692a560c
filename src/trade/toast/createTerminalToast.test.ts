import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createTerminalToast, TOAST_MS } from './createTerminalToast';

const app = vi.hoisted(() => ({ isInFront: true, tell: (_isInFront: boolean) => {} }));
vi.mock('@/platform/appState', () => ({
  appState: {
    isActive: () => app.isInFront,
    subscribe(listener: typeof app.tell) {
      app.tell = listener;
      return () => (app.tell = () => {});
    },
  },
}));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('what became of an order is there for whoever comes back from another app', () => {
  const toast = createTerminalToast();
  const text = () => toast.store.getState().message?.text;
  app.isInFront = false;
  toast.say('err', 'refused');
  vi.advanceTimersByTime(60_000);
  expect(text()).toBe('refused');
  app.tell(true);
  vi.advanceTimersByTime(TOAST_MS - 1);
  expect(text()).toBe('refused');
  vi.advanceTimersByTime(1);
  expect(text()).toBeUndefined();
});
