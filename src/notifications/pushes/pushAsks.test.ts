import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { dialogStore, answerDialog, dismissAllDialogs } from '@/platform/dialogs';

const phone = vi.hoisted(() => ({
  records: new Map<string, string>(),
  permission: { isGranted: false, canAsk: true } as { isGranted: boolean; canAsk: boolean } | null,
  asked: 0,
  allows: true,
  isInFront: true,
  bringToFront: () => {},
}));

vi.mock('@/platform/appState', () => ({
  appState: {
    isActive: () => phone.isInFront,
    subscribe(listener: (isActive: boolean) => void) {
      phone.bringToFront = () => listener(true);
      return () => {};
    },
  },
}));

vi.mock('@/platform/keyValueStore', () => ({
  keyValueStore: {
    get: async (key: string) => phone.records.get(key) ?? null,
    set: async (key: string, text: string) => void phone.records.set(key, text),
  },
}));
vi.mock('@/platform/pushService', () => ({
  pushService: {
    isDevice: true,
    async permission() {
      if (!phone.permission) throw new Error('silent');
      return phone.permission;
    },
    async askPermission() {
      phone.asked += 1;
      phone.permission = { isGranted: phone.allows, canAsk: false };
      return phone.permission;
    },
  },
}));

const settle = () => new Promise((resolve) => setImmediate(resolve));
const question = () => dialogStore.getState().open[0];
/** Until a receipt has gone. */
async function readReceipt() {
  vi.advanceTimersByTime(6000);
  await settle();
}

/** As after a start of the app: what was asked before is only on the device. */
async function started() {
  vi.resetModules();
  const { askToNotifyAfterFirstOrder, askToNotifyAtFirstDeposit, askToNotifyOfAlert } =
    await import('./pushAsks');
  return {
    order: askToNotifyAfterFirstOrder,
    deposit: askToNotifyAtFirstDeposit,
    alert: askToNotifyOfAlert,
  };
}

vi.mock('@/platform/dialogs', async (original) => {
  // One and the same for the test and for each start.
  const shared = globalThis as { sharedDialogs?: unknown };
  return (shared.sharedDialogs ??= await original());
});
vi.mock('@/core/intentSession', async (original) => {
  const shared = globalThis as { sharedSession?: unknown };
  return (shared.sharedSession ??= await original());
});

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  phone.records.clear();
  phone.permission = { isGranted: false, canAsk: true };
  phone.asked = 0;
  phone.allows = true;
  phone.isInFront = true;
});

afterEach(() => void vi.useRealTimers());

test('the first order explains and asks, the second and every later start do not', async () => {
  const { order, deposit } = await started();
  order();
  vi.advanceTimersByTime(5000);
  order(); // its receipt takes the place of the last
  vi.advanceTimersByTime(5000);
  await settle();
  expect(question()).toBeUndefined();
  await readReceipt();
  void deposit(); // another question is open: this one is not put afterwards
  expect(question()?.title).toBe('Notifications');
  answerDialog(question()!.id, null);
  await settle();
  expect(phone.asked).toBe(1);
  order();
  await readReceipt();
  (await started()).order();
  await readReceipt();
  expect(question()).toBeUndefined();
  expect(phone.asked).toBe(1);
  expect([...phone.records]).toEqual([['vorlo.pushAsk.order.v1', 'asked']]);
});

test('whoever comes back from another app reads the receipt before the question', async () => {
  phone.isInFront = false;
  (await started()).order();
  await readReceipt();
  expect(question()).toBeUndefined();
  phone.bringToFront();
  await readReceipt();
  answerDialog(question()!.id, null);
});

test.each([true, false])(
  'whoever makes an alert is asked once, and learns whether it reaches them: %s',
  async (allows) => {
    phone.allows = allows;
    const isHeard = (await started()).alert();
    await settle();
    answerDialog(question()!.id, null);
    expect(await isHeard).toBe(allows);
    expect(await (await started()).alert()).toBe(allows);
    expect(phone.asked).toBe(1);
  },
);

test.each([
  [{ isGranted: true, canAsk: false }, 'granted'],
  [{ isGranted: false, canAsk: false }, 'blocked'],
  [null, undefined],
])('with the permission %o nothing is asked, and %s is noted', async (permission, noted) => {
  phone.permission = permission;
  await (await started()).deposit();
  expect(question()).toBeUndefined();
  expect(phone.records.get('vorlo.pushAsk.deposit.v1')).toBe(noted);
});

test('whoever signs out over the explanation is not asked by the phone on the next page', async () => {
  (await started()).order();
  await readReceipt();
  expect(question()).toBeDefined();
  advanceIntentSession();
  dismissAllDialogs();
  await settle();
  expect(phone.asked).toBe(0);
});

test('nor is whoever signs in while the receipt of somebody else stands', async () => {
  (await started()).order();
  advanceIntentSession();
  await readReceipt();
  expect(question()).toBeUndefined();
});
