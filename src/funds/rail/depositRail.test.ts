import { beforeEach, expect, test, vi } from 'vitest';
import type { DepositRailBody, DepositRailStatus } from './fetchDepositRailStatus';
import { followDepositRail } from './followDepositRail';
import { openedRailView, railLook, railViewAfter } from './railView';
import { peekDepositRailBody } from './rememberedRail';

const world = vi.hoisted(() => ({
  answer: (): Promise<object> => Promise.resolve({}),
  setInFront: (_isActive: boolean) => {},
  reads: 0,
}));
vi.mock('@/platform/appState', () => ({
  appState: {
    subscribe: (listener: (isActive: boolean) => void) => {
      world.setInFront = listener;
      return () => (world.setInFront = () => {});
    },
  },
}));
vi.mock('@/core/backend/api', () => ({
  api: {
    GET: () => {
      world.reads++;
      return world.answer();
    },
  },
}));

const body = (fields: object = {}) =>
  ({ caughtUp: true, minDepositUsd: '7', hlTransfersEnabled: true, ...fields }) as DepositRailBody;
const answers = (data: unknown) => () => Promise.resolve({ data, response: { status: 503 } });

beforeEach(() => {
  vi.useFakeTimers();
  world.reads = 0;
  world.answer = answers(body());
});

test('reads on while somebody looks: soon when it is behind, later when it has caught up', async () => {
  const told: boolean[] = [];
  const stop = followDepositRail(({ caughtUp }) => told.push(caughtUp));
  await vi.advanceTimersByTimeAsync(24_000);
  expect(world.reads).toBe(1);
  world.answer = answers(body({ caughtUp: 'true' }));
  await vi.advanceTimersByTimeAsync(1_000);
  world.answer = () => Promise.reject(new Error('offline'));
  await vi.advanceTimersByTimeAsync(5_000);
  expect(told).toEqual([true, false, false]);
  expect(peekDepositRailBody()).toBeUndefined();

  world.setInFront(false);
  await vi.advanceTimersByTimeAsync(600_000);
  expect(world.reads).toBe(3);
  world.setInFront(true);
  expect(world.reads).toBe(4);

  stop();
  await vi.advanceTimersByTimeAsync(600_000);
  expect(world.reads).toBe(4);
  expect(told).toHaveLength(3);
});

test('a failed read takes the address and the venue away, and keeps the minimum', () => {
  const status: DepositRailStatus = {
    caughtUp: true,
    sweepFloorUsd: '7',
    hlTransfersEnabled: true,
    body: body(),
  };
  const open = railViewAfter(openedRailView(), status);
  expect(open).toMatchObject({ caughtUp: true, minDepositUsd: '7', hlTransfersEnabled: true });
  expect(railViewAfter(open, { caughtUp: false, failure: { status: 503 } })).toEqual({
    caughtUp: false,
    minDepositUsd: '7',
    hlTransfersEnabled: false,
    railBody: undefined,
    readFailure: { status: 503 },
  });
});

const NOTHING = {
  ready: false,
  hasBody: false,
  hasFailed: false,
  beganWithBody: false,
  hasAnswered: false,
};
test.each([
  ['waiting', 'no answer yet', {}],
  ['waiting', "another page's answer", { hasBody: true, beganWithBody: true }],
  ['open', 'watched', { ready: true, hasBody: true, hasAnswered: true }],
  ['behind', 'an answer, but not ready', { hasBody: true, hasAnswered: true }],
  ['lost', 'the first read failed', { hasFailed: true }],
  ['lost', 'a later read failed', { hasAnswered: true }],
])('the rail looks %s: %s', (look, _case, fields) => {
  expect(railLook({ ...NOTHING, ...fields })).toBe(look);
});
