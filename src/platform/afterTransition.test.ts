import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { afterTransition } from './afterTransition';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function openingScreen() {
  const listeners = new Set<() => void>();
  return {
    listeners,
    addListener(_: 'transitionEnd', listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}

test('runs once, at the end of the transition or when that is never told', () => {
  const task = vi.fn();
  const screen = openingScreen();
  afterTransition(screen, task);
  vi.advanceTimersByTime(300);
  expect(task).not.toHaveBeenCalled();
  screen.listeners.forEach((tell) => tell());
  vi.runAllTimers();
  expect(task).toHaveBeenCalledTimes(1);
  expect(screen.listeners.size).toBe(0);

  afterTransition(openingScreen(), task);
  afterTransition(undefined, task);
  vi.runAllTimers();
  expect(task).toHaveBeenCalledTimes(3);
});

test('does not run for a screen that has gone', () => {
  const task = vi.fn();
  const screen = openingScreen();
  afterTransition(screen, task)();
  vi.runAllTimers();
  expect(task).not.toHaveBeenCalled();
  expect(screen.listeners.size).toBe(0);
});
