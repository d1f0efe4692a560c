import type { ClientMetric } from '@contract/backend';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createLatencyRecorder, type LatencyRecorder } from './latencyRecorder';

let batches: ClientMetric[][];
let recorder: LatencyRecorder;

beforeEach(() => {
  vi.useFakeTimers({ now: 0 });
  batches = [];
  recorder = createLatencyRecorder({
    send: async (events) => {
      batches.push(events);
      throw new Error('offline');
    },
  });
});
afterEach(() => void vi.useRealTimers());

const kindsAndTimes = () => batches.flat().map(({ kind, ms }) => [kind, ms]);

test('a figure goes out after half a minute, and twenty go at once', () => {
  recorder.record('chart_ready', 12.6);
  vi.advanceTimersByTime(29_999);
  expect(batches).toHaveLength(0);
  vi.advanceTimersByTime(1);
  expect(batches).toEqual([[{ kind: 'chart_ready', ms: 13, net: 'unknown', at: 0 }]]);
  for (let i = 0; i < 20; i++) recorder.record('chart_ready', i);
  expect(batches[1]).toHaveLength(20);
  expect(recorder.queueSize()).toBe(0);
});

test('an operation counts once, by its outcome', () => {
  const order = recorder.mark('order');
  const cancel = recorder.mark('cancel');
  const dropped = recorder.mark('order');
  const stops = recorder.mark('stops');
  vi.advanceTimersByTime(100);
  order('reject');
  order('ack');
  cancel('reject');
  dropped('drop');
  stops('ack');
  recorder.flush();
  expect(kindsAndTimes()).toEqual([
    ['order_reject', 100],
    ['stops_ack', 100],
  ]);
});

test('the steps of an order are timed from one to the next', () => {
  const step = recorder.chain();
  vi.advanceTimersByTime(30);
  step('order_prep');
  vi.advanceTimersByTime(75_000);
  step('order_sign');
  recorder.flush();
  expect(kindsAndTimes()).toEqual([
    ['order_prep', 30],
    ['order_sign', 60_000],
  ]);
});

test('figures that mean nothing are left out, and so is a read family that nobody knows', () => {
  recorder.record('x', NaN);
  recorder.record('x', -1);
  recorder.record('venue_throttled', 0, 'book');
  recorder.record('venue_throttled', 0, 'elsewhere');
  recorder.flush();
  expect(batches[0]!.map(({ read }) => read)).toEqual(['book', undefined]);
});
