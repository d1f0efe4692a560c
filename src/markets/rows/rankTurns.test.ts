import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createRankTurns } from './rankTurns';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function setUp() {
  const turns = createRankTurns();
  turns.run(true);
  vi.advanceTimersByTime(0);
  const before = turns.turn();
  return { turns, on: turns.listProps, taken: () => turns.turn() - before };
}

const pass = (seconds: number) => vi.advanceTimersByTime(seconds * 1000);

test('lists at rest are sorted every three seconds, and those out of sight never', () => {
  const { turns, taken } = setUp();
  pass(7);
  expect(taken()).toBe(2);
  turns.run(false);
  pass(60);
  expect(taken()).toBe(2);
});

test('a finger holds the order, and three seconds more', () => {
  const { turns, on, taken } = setUp();
  on.onTouchStart();
  pass(20);
  expect(turns.isHeld()).toBe(true);
  on.onTouchEnd();
  expect(turns.isHeld()).toBe(false);
  pass(2.9);
  expect(taken()).toBe(0);
  pass(0.2);
  expect(taken()).toBe(1);
});

test('no gesture holds for ever: a phone may never tell its end', () => {
  const { on, taken } = setUp();
  on.onTouchStart();
  pass(29);
  expect(taken()).toBe(0);
  pass(2);
  expect(taken()).toBe(1);
  on.onMomentumScrollBegin();
  pass(5.9);
  expect(taken()).toBe(1);
  pass(0.2);
  expect(taken()).toBe(2);
});

test('a touch stops a fling, and its own limit counts', () => {
  const { on, taken } = setUp();
  on.onMomentumScrollBegin();
  on.onTouchStart();
  on.onMomentumScrollEnd();
  pass(20);
  expect(taken()).toBe(0);
});

test('a list that moves after a touch keeps its order, also where nobody tells of flings', () => {
  const { on, taken } = setUp();
  on.onTouchStart();
  on.onTouchEnd();
  pass(2);
  on.onScroll();
  pass(2.5);
  expect(taken()).toBe(0);
  pass(3);
  expect(taken()).toBe(1);
});
