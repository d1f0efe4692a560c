import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { reportDiag } from '@/core/reports/reports';
import type { UpdateService, UpdateState } from '@/platform/updates.types';
import { startUpdateWatch } from './updateWatch';

const phone = vi.hoisted(() => ({ isActive: true, tell: (_active: boolean) => {} }));
vi.mock('@/platform/appState', () => ({
  appState: {
    isActive: () => phone.isActive,
    subscribe: (listener: (active: boolean) => void) => void (phone.tell = listener),
  },
}));
vi.mock('@/platform/updates', () => ({ updateService: { isEnabled: false } }));
vi.mock('@/core/reports/reports', () => ({ reportDiag: vi.fn() }));

const MINUTE = 60_000;
let state: UpdateState;
let answers: (boolean | Error)[];
let checks: number[];

beforeEach(() => {
  vi.useFakeTimers();
  const start = Date.now();
  state = { isPending: false, updateId: null, isBusy: false, answeredAt: null };
  answers = [];
  checks = [];
  const service: UpdateService = {
    isEnabled: true,
    state: () => state,
    onChange: () => () => {},
    async check() {
      checks.push((Date.now() - start) / MINUTE);
      const answer = answers.shift() ?? false;
      if (answer instanceof Error) throw answer;
      return answer;
    },
    fetch: async () => ({ id: '0123456789' }),
  };
  startUpdateWatch(service);
});
afterEach(() => void vi.useRealTimers());

const pass = (minutes: number) => vi.advanceTimersByTimeAsync(minutes * MINUTE);

test('it looks every half hour, and sooner after failures', async () => {
  answers = [false, ...Array(3).fill(new Error('offline')), false];
  await pass(100);
  expect(checks).toEqual([30, 60, 61, 63, 67, 97]);
});

test('after a return it looks at once, but not just after the start or an answer', async () => {
  const comeBack = () => {
    phone.tell(false);
    phone.tell(true);
  };
  await pass(0.5);
  comeBack();
  await pass(1);
  expect(checks).toEqual([]);
  comeBack();
  await pass(1);
  expect(checks).toHaveLength(1);
  comeBack();
  await pass(5);
  expect(checks).toHaveLength(1);
  phone.tell(false);
  await pass(100);
  expect(checks).toHaveLength(1);
});

test('what it has found is told once, and ends the search', async () => {
  answers = [true, true];
  await pass(100);
  expect(checks).toEqual([30]);
  expect(reportDiag).toHaveBeenCalledExactlyOnceWith('update_found', {
    to: '01234567',
    after: 'open',
  });
});

test('an update that waits already is not looked for', async () => {
  state.isPending = true;
  await pass(40);
  expect(checks).toEqual([]);
});
