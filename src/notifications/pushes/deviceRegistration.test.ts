import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { DAY_MS } from '@/lib/durations';
import { appState } from '@/platform/appState';
import {
  forgetDeviceRegistration,
  reconcileDeviceRegistration,
  removeDevice,
} from './deviceRegistration';
import { needsRegistration, pushAlertsGap, useDeviceRegistrationState } from './registrationState';

vi.mock('@/platform/pushService', () => ({
  pushService: {
    permission: async () => ({ isGranted: true, canAsk: false }),
    token: async () => 'phone',
  },
}));

/** What reaches the backend, and when it was sent. */
let log: string[];
/** Answers of the backend to registrations, in their order; then it takes them. */
let refusals: object[];

const state = () => useDeviceRegistrationState.getState();
const register = (subject: string, token = 'phone') =>
  reconcileDeviceRegistration(subject, async () => token);

beforeEach(() => {
  vi.useFakeTimers();
  const start = Date.now();
  const note = (what: string) => log.push(`${Date.now() - start} ${what}`);
  log = [];
  refusals = [];
  vi.spyOn(appState, 'isActive').mockReturnValue(true);
  vi.spyOn(appState, 'subscribe').mockReturnValue(() => {});
  vi.spyOn(api, 'POST').mockImplementation((async (_path: string, { body }: { body: object }) => {
    note(`register ${Object.keys(body).join()}`);
    await new Promise((resolve) => setTimeout(resolve, 500));
    return { error: refusals.shift() };
  }) as never);
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (request) => {
    const { method, headers } = request as Request;
    note(`${method} ${headers.get('Authorization')}`);
    return new Response('{}');
  });
});

afterEach(() => {
  forgetDeviceRegistration();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('two triggers are one request, and a failed one is tried again three times', async () => {
  refusals = Array(4).fill({});
  void register('ann');
  void register('ann');
  await vi.advanceTimersByTimeAsync(20_000);
  const times = log.map((line) => parseInt(line, 10));
  expect(times).toEqual([0, 1500, 4000, 8500]);
  expect(state().attempt).toEqual({ subject: 'ann', token: 'phone', outcome: 'failed' });
  expect(pushAlertsGap(true, state())).toBe('unreachable');

  await Promise.all([register('ann'), vi.advanceTimersByTimeAsync(500)]);
  expect(state()).toMatchObject({ attempt: null, acked: { subject: 'ann', locale: 'en' } });
  await register('ann');
  expect(log).toHaveLength(5);
});

test('a language that the backend does not know is left out', async () => {
  const refusal = { code: 'INVALID_INPUT', message: 'locale', retryable: false };
  refusals = [{ error: refusal }];
  void register('ann');
  await vi.advanceTimersByTimeAsync(1000);
  expect(log).toEqual(['0 register token,platform,locale', '500 register token,platform']);
  expect(state().acked?.locale).toBe('en');
});

test('after a sign-out nothing is registered any more, and what was on its way is undone', async () => {
  refusals = [{}, {}];
  void register('ann');
  await vi.advanceTimersByTimeAsync(1600); // the second try has been sent
  forgetDeviceRegistration();
  void removeDevice('token of ann');
  await vi.advanceTimersByTimeAsync(20_000);
  expect(log.map((line) => line.replace(/^\d+ /, ''))).toEqual([
    'register token,platform,locale',
    'register token,platform,locale',
    'DELETE Bearer token of ann',
  ]);
  expect(parseInt(log[2]!, 10)).toBe(2000);
  expect(state()).toMatchObject({ subject: null, acked: null, attempt: null });
});

test('one that arrives too late is removed again, and the next user registered anew', async () => {
  vi.mocked(api.POST).mockImplementationOnce((async () => {
    await new Promise((resolve) => setTimeout(resolve, 5000));
    return {};
  }) as never);
  void register('ann');
  await vi.advanceTimersByTimeAsync(100);
  forgetDeviceRegistration();
  void removeDevice('token of ann');
  await vi.advanceTimersByTimeAsync(2500);
  const { reconcileNonce } = state();
  await Promise.all([register('bob'), vi.advanceTimersByTimeAsync(500)]);
  await vi.advanceTimersByTimeAsync(5000);
  expect(log.map((line) => line.replace(/^\d+ (\w+).*/, '$1'))).toEqual([
    'DELETE',
    'register',
    'DELETE',
  ]);
  expect(state()).toMatchObject({
    subject: 'bob',
    acked: null,
    reconcileNonce: reconcileNonce + 1,
  });
});

test('a removal that fails is repeated until it is done, or somebody signs in', async () => {
  const failing = vi.mocked(fetch).getMockImplementation()!;
  let status = 503;
  vi.mocked(fetch).mockImplementation(async (request) => {
    await failing(request);
    return new Response('{}', { status });
  });
  const removals = () => log.filter((line) => line.includes('DELETE')).length;
  void removeDevice('token of ann');
  await vi.advanceTimersByTimeAsync(13_000);
  expect(removals()).toBe(3);
  status = 401;
  await vi.advanceTimersByTimeAsync(900_000);
  expect(removals()).toBe(4);

  status = 503;
  void removeDevice('token of ann');
  await vi.advanceTimersByTimeAsync(1000);
  void register('bob');
  await vi.advanceTimersByTimeAsync(900_000);
  expect(removals()).toBe(5);
});

const wanted = { subject: 'ann', token: 'phone', locale: 'en' };

test.each([
  [{}, DAY_MS - 1, false],
  [{}, DAY_MS, true],
  [{}, -1, true],
  [{ subject: 'bob' }, 0, true],
  [{ token: 'other' }, 0, true],
  [{ locale: null }, 0, true],
])('a registration that differs by %o, %i ms old, is due: %s', (change, age, isDue) => {
  expect(needsRegistration({ ...wanted, ...change, ackedAt: 0 }, wanted, age)).toBe(isDue);
});

const acked = { ...wanted, ackedAt: 0 };
const failed = { subject: 'ann', token: 'phone', outcome: 'failed' } as const;

test.each([
  [false, null, null, 'denied'],
  [null, null, failed, null],
  [true, null, failed, 'unreachable'],
  [true, acked, failed, null],
  [true, acked, { ...failed, token: null }, 'unreachable'],
  [true, null, { ...failed, outcome: 'pending' }, null],
  [true, null, { ...failed, subject: 'bob' }, null],
] as const)('allowed %s, registered %o, last try %o: %s', (isAllowed, known, attempt, gap) => {
  expect(pushAlertsGap(isAllowed, { subject: 'ann', acked: known, attempt })).toBe(gap);
});
