import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { RelayTimeoutError } from '@/core/timers/deadlines';
import { cancelOutcome } from '@/execution/cancelling/cancelledOrders';
import { isCancelledHere } from '@/execution/order/ownOrderAcks';
import { VenueTimeoutError } from '@/execution/posting/venueErrors';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { t } from '@/i18n/translator';
import { answerDialog, dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import { keyValueStore } from '@/platform/keyValueStore';
import { changeStops, type StopsChange, type StopsRoad } from './changeStops';

const cancel = vi.fn<StopsRoad['cancel']>();
const arm = vi.fn<StopsRoad['arm']>();
const readArmed = vi.fn<StopsRoad['readArmed']>();
const isBackendWell = vi.fn<StopsRoad['isBackendWell']>();
const markOf = vi.fn<StopsRoad['markOf']>();
const watch = vi.fn<StopsRoad['watch']>();
const onSend = vi.fn();
const onChanged = vi.fn();
let device: Map<string, string>;
const user = { walletAddress: '0xaa', subject: 'user' };
const road: StopsRoad = {
  user,
  cancel,
  arm,
  readArmed,
  isBackendWell,
  markOf,
  watch,
  onSend,
  onChanged,
  t,
};

const change: StopsChange = {
  position: { id: 'p1', symbol: 'SOL', side: 'long' },
  removed: [],
  replaced: [{ kind: 'sl', oid: 7, triggerPx: '180.0' }],
  plans: [{ size: '0', legs: [{ tpsl: 'sl', triggerPx: '170', isMarket: true }] }],
  liquidationPx: 156,
  mark: 200,
};
const beyond: StopsChange = {
  ...change,
  plans: [{ size: '0', legs: [{ tpsl: 'sl', triggerPx: '150', isMarket: true }] }],
};
const LOST = 'This position no longer has its Stop Loss at 180.';

beforeEach(() => {
  vi.resetAllMocks();
  device = fakeDevice();
  cancel.mockResolvedValue({ ...cancelOutcome(['7']), cancelled: 1, cancelledOids: ['7'] });
  arm.mockResolvedValue({ status: 'armed' });
  isBackendWell.mockResolvedValue(true);
  markOf.mockResolvedValue(0);
});
afterEach(dismissAllDialogs);

const dialog = async () => {
  await expect.poll(() => dialogStore.getState().open).toHaveLength(1);
  return dialogStore.getState().open[0]!;
};
const answer = async (key: string) => answerDialog((await dialog()).id, key);

test('the old stop is on the device from before it goes until the new one stands', async () => {
  const stops = () => [...device.values()].map((text) => JSON.parse(text) as object);
  arm.mockImplementation(async () => {
    expect(stops()).toMatchObject([{ symbol: 'SOL', kind: 'sl', triggerPx: '180.0' }]);
    return { status: 'armed' };
  });
  await changeStops(change, road);
  expect(arm).toHaveBeenCalledOnce();
  await expect.poll(stops).toEqual([]);

  vi.mocked(keyValueStore.set).mockRejectedValue(new Error('disk full'));
  expect(await changeStops(change, road)).toContain('nothing was submitted');
  expect(cancel).toHaveBeenCalledOnce();
});

test('a notification that the old stop was cancelled would tell of none', async () => {
  const replaced = [{ kind: 'sl', oid: 70, triggerPx: '180.0' }] as const;
  cancel.mockImplementation(async () => {
    // It may arrive before the venue's answer does.
    expect([isCancelledHere('70'), isCancelledHere('71')]).toEqual([true, false]);
    return { ...cancelOutcome(['70']), cancelled: 1, cancelledOids: ['70'] };
  });
  await changeStops({ ...change, replaced }, road);
  expect(arm).toHaveBeenCalledOnce();
});

test('a second change waits for the first: the old stop stays meanwhile', async () => {
  let finish = (_outcome: { status: 'armed' }) => {};
  arm.mockReturnValueOnce(new Promise((resolve) => (finish = resolve)));
  const first = changeStops(change, road);
  await expect.poll(() => arm).toHaveBeenCalledOnce();
  expect(await changeStops(change, road)).toBe('One moment…');
  finish({ status: 'armed' });
  await first;
  expect(cancel).toHaveBeenCalledOnce();
});

test('whoever thinks better of a stop beyond liquidation keeps the old one', async () => {
  const running = changeStops(beyond, road);
  await answer('cancel');
  await running;
  expect([cancel, arm, onSend].map(({ mock }) => mock.calls.length)).toEqual([0, 0, 0]);

  const again = changeStops(beyond, road);
  await answer('confirm');
  await again;
  expect(cancel).toHaveBeenCalledOnce();
  expect(arm.mock.calls).toMatchObject([
    [{ confirmBeyondLiq: true, legs: [{ triggerPx: '150' }] }],
  ]);
});

test('no stop is touched while the backend is silent, and a question dies with its user', async () => {
  isBackendWell.mockRejectedValue(new TypeError('Failed to fetch'));
  expect(await changeStops(change, road)).toContain('Nothing was sent');
  const running = changeStops(beyond, road);
  await dialog();
  advanceIntentSession();
  await answer('confirm');
  expect(await running).toBeNull();
  expect([cancel, arm, onSend].map(({ mock }) => mock.calls.length)).toEqual([0, 0, 0]);
});

test.each([
  ['tp', '379', /closer to the mark/],
  // Its order may fill 5 % below, which is too far.
  ['sl', '41', /closer to the mark/],
  ['sl', '201', /lower than Mark/],
] as const)('a %s at %s, which the venue will refuse, costs no old stop', async (...row) => {
  const [tpsl, triggerPx, reason] = row;
  const plans = [{ size: '0', legs: [{ tpsl, triggerPx }] }];
  expect(await changeStops({ ...change, plans, liquidationPx: 0 }, road)).toMatch(reason);
  expect([cancel, arm, onSend].map(({ mock }) => mock.calls.length)).toEqual([0, 0, 0]);
});

test.each([
  // Its order may fill 5 % below, which is near enough.
  ['that is near enough replaces the old one', '361', change.replaced],
  ['is the venue’s to judge while no old one is at stake', '900', []],
])('a take profit %s', async (_, triggerPx, replaced) => {
  const plans = [{ size: '0', legs: [{ tpsl: 'tp', triggerPx }] }] as const;
  expect(await changeStops({ ...change, plans, replaced }, road)).toBeNull();
  expect(arm).toHaveBeenCalledOnce();
});

test.each([
  ['a refusal', () => arm.mockRejectedValue(new Error('Too many open orders.')), 'Too many'],
  ['silence', () => arm.mockRejectedValue(new RelayTimeoutError()), 'may still go through'],
  [
    'a refusal of one',
    () => arm.mockResolvedValue({ status: 'partial', stopLossError: 'Too many open orders.' }),
    'Too many',
  ],
])('after %s the user knows which stop is gone, and of which position', async (_, fail, reason) => {
  fail();
  await changeStops(change, road);
  const { title, message } = await dialog();
  expect(title).toBe('SOLUSDC · TP/SL');
  expect(message).toContain(reason);
  expect(message).toContain(LOST);
  // Should the app end before it is read, the next start tells it.
  expect(device.size).toBe(1);
  await answer('ok');
  await expect.poll(() => device.size).toBe(0);
});

test('while an old stop may stand, no new one is armed', async () => {
  cancel.mockResolvedValue({
    ...cancelOutcome(['7']),
    cancelled: 0,
    failed: 1,
    cancelledOids: [],
    firstError: 'The venue is busy.',
  });
  readArmed.mockResolvedValue([{ oid: 7 }]);
  await changeStops(change, road);
  expect((await dialog()).message).toBe('The venue is busy.');
  expect(arm).not.toHaveBeenCalled();
});

test('in the place of an old stop that had ended already the new one is armed', async () => {
  const message = 'Order was never placed, already canceled, or filled.';
  cancel.mockResolvedValue(
    cancelOutcome(['7'], { kind: 'legs', legs: [{ kind: 'error', message }] }),
  );
  await changeStops(change, road);
  expect(arm).toHaveBeenCalledOnce();
  expect(dialogStore.getState().open).toEqual([]);
});

test.each(['removed', 'replaced'] as const)(
  'a take profit that cannot be %s leaves no position without its new stop loss',
  async (name) => {
    cancel.mockResolvedValue({
      ...cancelOutcome(['8', '7']),
      cancelled: 1,
      cancelledOids: ['7'],
      firstError: 'The venue is busy.',
    });
    readArmed.mockResolvedValue([{ oid: 8 }]);
    const takeProfit = { kind: 'tp', oid: 8, triggerPx: '220' } as const;
    const newOne = { tpsl: 'tp', triggerPx: '230', isMarket: true } as const;
    const legs = [...(name === 'replaced' ? [newOne] : []), ...change.plans[0]!.legs];
    await changeStops(
      { ...change, plans: [{ size: '0', legs }], [name]: [takeProfit, ...change[name]] },
      road,
    );
    expect(arm.mock.calls).toMatchObject([[{ legs: [{ tpsl: 'sl', triggerPx: '170' }] }]]);
    expect((await dialog()).message).toBe('The venue is busy.');
  },
);

test.each([
  ['is gone', async () => [], 1, undefined, 0],
  ['still stands', async () => [{ oid: 7 }], 0, /may still be live/, 1],
  ['cannot be looked up', () => Promise.reject(new Error('offline')), 0, /may still be live/, 1],
])('the answer to a cancel is lost, and the old stop %s', async (...row) => {
  const [, read, armed, message, watches] = row;
  cancel.mockRejectedValue(new VenueTimeoutError());
  readArmed.mockImplementation(read);
  await changeStops(change, road);
  expect(arm).toHaveBeenCalledTimes(armed);
  expect(watch).toHaveBeenCalledTimes(watches);
  const told = dialogStore.getState().open.map((dialog) => dialog.message);
  expect(told).toEqual(message ? [expect.stringMatching(message)] : []);
});

test('a liquidation that only the backend sees is asked about too, and nothing is cancelled twice', async () => {
  arm.mockResolvedValueOnce({ status: 'confirm_required', liquidationPrice: '171' });
  const running = changeStops(change, road);
  await answer('confirm');
  await running;
  expect(cancel).toHaveBeenCalledOnce();
  expect(arm.mock.calls.map(([{ confirmBeyondLiq }]) => confirmBeyondLiq)).toEqual([false, true]);
  expect(dialogStore.getState().open).toEqual([]);
});

test('stops that cover different parts are armed one after the other', async () => {
  const [loss] = change.plans;
  const profit = { size: '0.6', legs: [{ tpsl: 'tp', triggerPx: '230', isMarket: true }] } as const;
  arm.mockResolvedValueOnce({ status: 'armed' }).mockRejectedValueOnce(new Error('No.'));
  await changeStops({ ...change, plans: [loss!, profit] }, road);
  expect(arm.mock.calls).toMatchObject([[{ size: '0' }], [{ size: '0.6' }]]);
  // Its stop loss stands.
  expect((await dialog()).message).toBe('No.');
});

test('a change is told once it is done, and not after a "Cancel"', async () => {
  await changeStops(change, road);
  await changeStops({ ...change, removed: change.replaced, replaced: [], plans: [] }, road);
  expect(onChanged).toHaveBeenCalledTimes(2);

  arm.mockResolvedValueOnce({ status: 'confirm_required', liquidationPrice: '171' });
  const running = changeStops({ ...change, replaced: [] }, road);
  await answer('cancel');
  await running;
  expect(onChanged).toHaveBeenCalledTimes(2);
  expect(dialogStore.getState().open).toEqual([]);
});

test('a sheet asks and tells in its own place', async () => {
  const owner = { wallet: user.walletAddress, subject: user.subject, generation: 0 };
  const confirmBeyondLiq = vi.fn().mockResolvedValue(owner);
  const onTrouble = vi.fn().mockResolvedValue(undefined);
  arm.mockResolvedValueOnce({ status: 'confirm_required', liquidationPrice: '171' });
  arm.mockResolvedValueOnce({ status: 'partial', stopLossError: 'No.' });
  await changeStops(change, { ...road, confirmBeyondLiq, onTrouble });
  expect(confirmBeyondLiq).toHaveBeenCalledExactlyOnceWith(171);
  expect(onTrouble).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(/^No\./));
  expect(dialogStore.getState().open).toEqual([]);
});
