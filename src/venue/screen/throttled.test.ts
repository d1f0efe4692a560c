import { expect, test, vi } from 'vitest';
import { sureTime } from '../connection/time';
import { NOON, pass, stopClock } from '../testing/fakeTime';
import { createScreenGate } from './screenGate';
import { throttled } from './throttled';

stopClock();

const at = () => Date.now() - NOON;

test('the first value goes at once, then the newest one of each period', async () => {
  const delivered: [string, number][] = [];
  const { push, cancel } = throttled<string>(
    sureTime,
    (value) => delivered.push([value, at()]),
    400,
  );
  push('a');
  await pass(100);
  push('b');
  await pass(100);
  push('c');
  await pass(1000);
  push('d');
  cancel();
  await pass(1000);
  expect(delivered).toEqual([
    ['a', 0],
    ['c', 400],
  ]);
});

test('a clock that was set back does not hold up the next value', async () => {
  const deliver = vi.fn();
  const { push } = throttled<string>(sureTime, deliver, 400);
  push('a');
  await pass(0);
  vi.setSystemTime(NOON - 3_600_000);
  push('b');
  await pass(400);
  expect(deliver).toHaveBeenLastCalledWith('b');
});

test('behind another screen only the very first value comes through; the newest waits', async () => {
  const gate = createScreenGate(false);
  const delivered: string[] = [];
  const { push } = throttled<string>(sureTime, (value) => delivered.push(value), 0, gate);
  for (const value of ['a', 'b', 'c']) {
    push(value);
    await pass(1000);
  }
  expect(delivered).toEqual(['a']);
  gate.set(true);
  expect(delivered).toEqual(['a', 'c']);
});
