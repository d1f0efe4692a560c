import type { Leverage } from '@contract/venue';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { VenueTimeoutError } from '@/execution/posting/venueErrors';
import { keyValueStore } from '@/platform/keyValueStore';
import { admitOrder, readmitOrder } from './admission';
import { createSettingsGate, type GateView } from './settingsGate';
import { createWalletSettings, isMarketHeld } from './walletSettings';

const venue = vi.hoisted(() => ({ read: vi.fn(), note: vi.fn(), setElsewhere: vi.fn() }));
vi.mock('@/venue/userAccount', () => ({
  leverageSetElsewhere: venue.setElsewhere,
  readAssetLeverageNow: venue.read,
  noteConfirmedAssetLeverage: venue.note,
}));

const cross = (value: number): Leverage => ({ type: 'cross', value });
const record = (symbol: string) => `vorlo.pendingIntent.v1.0xaa.ambiguousSetting.${symbol}`;
const ONE_MOMENT = 'One moment…';

const device = new Map<string, string>();
const listKeys = vi.spyOn(keyValueStore, 'keys');
vi.spyOn(keyValueStore, 'get').mockImplementation(async (key) => device.get(key) ?? null);
vi.spyOn(keyValueStore, 'set').mockImplementation(async (key, text) => void device.set(key, text));
vi.spyOn(keyValueStore, 'remove').mockImplementation(async (key) => void device.delete(key));

beforeEach(() => {
  vi.useFakeTimers({ now: 1_790_000_000_000 });
  device.clear();
  listKeys.mockReset().mockImplementation(async () => [...device.keys()]);
  venue.read.mockReset().mockResolvedValue(cross(5));
  venue.setElsewhere.mockReset().mockResolvedValue(null);
});
afterEach(() => void vi.useRealTimers());

function open(change: Partial<GateView> = {}, settings = createWalletSettings()) {
  const gate = createSettingsGate(settings);
  const show = (next: Partial<GateView>) => gate.show({ ...gate.view(), ...next });
  show({ wallet: '0xAA', symbol: 'ETH', shown: cross(5), isShownKnown: true, ...change });
  settings.signIn('0xAA');
  /** What the user reads at a tap on an order button; null when the order goes through. */
  const tap = (isReduceOnly = false) =>
    admitOrder(gate, isReduceOnly).then(
      () => null,
      ({ message }: Error) => message,
    );
  return { gate, settings, show, tap };
}

const settle = (ms = 0) => vi.advanceTimersByTimeAsync(ms);
const lose = async ({ arm }: { arm?: (nonce: number) => Promise<void> | void }) => {
  await arm?.(Date.now());
  throw new VenueTimeoutError();
};

test('after a start all markets wait for the records, then only those in doubt', async () => {
  device.set(record('ETH'), JSON.stringify({ attempted: cross(20), at: Date.now() }));
  const { show, tap } = open();
  expect(await tap(true)).toBe(ONE_MOMENT);
  await settle();
  expect(await tap()).toBe(ONE_MOMENT);
  show({ symbol: 'BTC' });
  expect(await tap()).toBeNull();

  show({ symbol: 'ETH' });
  venue.read.mockResolvedValue(cross(20));
  await settle(10_000);
  expect(await tap()).toBeNull();
  expect(device.size).toBe(0);
});

test('records that cannot be read are tried again, at once for an impatient user', async () => {
  listKeys.mockRejectedValue(new Error('no storage'));
  const { gate, tap } = open();
  await settle(2999);
  expect(listKeys).toHaveBeenCalledTimes(1);
  gate.retry();
  await settle();
  expect(listKeys).toHaveBeenCalledTimes(2);
  listKeys.mockResolvedValue([]);
  await settle(3000);
  expect(await tap()).toBeNull();
});

test('a lost change holds its market for ten seconds, and orders are reviewed from then on', async () => {
  const { gate, settings, show, tap } = open();
  await settle();
  let wasOpen = false;
  const changing = gate.change('ETH', cross(20), lose);
  const stop = settings.store.subscribe((holds) => (wasOpen ||= !isMarketHeld(holds, 'ETH')));
  expect(await changing).toMatchObject({ kind: 'unconfirmed' });
  expect(wasOpen).toBe(false);
  stop();
  expect(settings.store.getState().chosen.ETH).toEqual(cross(20));
  expect(await tap(true)).toBe(ONE_MOMENT);

  await settle(9900);
  expect(await tap()).toBe(ONE_MOMENT);
  await settle(200);
  expect(settings.store.getState().chosen.ETH).toBeUndefined();
  expect(await tap()).toBeNull();

  // Now it is applied after all.
  venue.read.mockResolvedValue(cross(20));
  expect(await tap(true)).toBeNull();
  expect(await tap()).toBe('This market is set to 20x Cross — review and tap again.');
  show({ shown: cross(20) });
  expect(await tap()).toBeNull();
});

test('an order that was let through before a change of settings does not go out after it', async () => {
  const { gate } = open();
  await settle();
  const pass = await admitOrder(gate, false);
  await gate.change('ETH', cross(20), async () => {});
  expect(gate.settingsGateHolds(pass)).toBe(false);
  expect(gate.refusal('ETH').code).toBe('terminal.settingsChangedToast');
  expect(venue.note).toHaveBeenCalledWith('0xAA', 'ETH', cross(20));
});

test('an order meets the setting that its user sees, or none', async () => {
  const { tap, show } = open({ isShownKnown: false });
  await settle();
  expect(await tap()).toBeNull();
  venue.read.mockResolvedValue({ type: 'isolated', value: 5 });
  expect(await tap()).toBe('This market is set to 5x Isolated — review and tap again.');
  venue.read.mockRejectedValue(new Error('429'));
  expect(await tap()).toBe(ONE_MOMENT);

  venue.read.mockImplementation(() => new Promise(() => {}));
  let told = tap();
  await settle(20_000);
  expect(await told).toBe("That didn't go through. Nothing was sent — try again.");

  venue.read.mockImplementation(async () => {
    show({ symbol: 'BTC' });
    return cross(7);
  });
  told = tap();
  expect(await told).toBe('The market changed — review the order again.');
  show({ wallet: '0xBB' });
  expect(await tap()).toBe(ONE_MOMENT);
});

test('what was set on another device stops an order that opens, before and after a question', async () => {
  const { gate, show, tap } = open();
  await settle();
  const pass = await admitOrder(gate, false);
  venue.setElsewhere.mockResolvedValue({ type: 'isolated', value: 40 });
  const refusal = 'This market is set to 40x Isolated — review and tap again.';
  expect([await tap(), await tap(true)]).toEqual([refusal, null]);
  await expect(readmitOrder(gate, pass, false)).rejects.toThrow(refusal);
  await readmitOrder(gate, pass, true);

  venue.setElsewhere.mockImplementation(async () => {
    show({ symbol: 'BTC' });
    return cross(40);
  });
  expect(await tap()).toBe('The market changed — review the order again.');
});

test('a change left in doubt elsewhere is found when the user comes back, and holds only itself', async () => {
  const { settings, show, tap } = open();
  await settle();
  device.set(record('ETH'), 'not readable');
  settings.readRecords();
  show({ symbol: 'BTC' });
  expect(await tap()).toBeNull();
  await settle();
  expect(await tap()).toBeNull();
  show({ symbol: 'ETH' });
  expect(await tap()).toBe(ONE_MOMENT);
});

test('impatience costs at most one read a second', async () => {
  const { gate } = open();
  await settle();
  venue.read.mockRejectedValue(new Error('429'));
  await gate.change('ETH', cross(20), lose);
  await settle();
  expect(venue.read).toHaveBeenCalledTimes(1);
  gate.retry();
  gate.retry();
  await settle(999);
  expect(venue.read).toHaveBeenCalledTimes(1);
  await settle(1);
  expect(venue.read).toHaveBeenCalledTimes(2);
  await settle(2999);
  expect(venue.read).toHaveBeenCalledTimes(2);
});

test('the settings of one user are nothing to the next', async () => {
  const { gate, settings } = open();
  await settle();
  let answer!: () => void;
  const changing = gate.change(
    'ETH',
    cross(20),
    () => new Promise<void>((done) => (answer = done)),
  );
  settings.signOut();
  settings.signIn('0xBB');
  answer();
  expect(await changing).toBeNull();
  expect(settings.store.getState().pending.size).toBe(0);
});

test('a change that is lost on one screen holds the market on all, also on those opened later', async () => {
  const { gate, settings, tap } = open();
  const other = open({}, settings);
  await settle();
  const pass = await admitOrder(other.gate, false);
  const changing = gate.change('ETH', cross(20), lose);
  expect(await other.tap()).toBe(ONE_MOMENT);
  await changing;
  const later = open({}, settings);
  const elsewhere = open({ symbol: 'BTC' }, settings);
  expect([await later.tap(), await elsewhere.tap()]).toEqual([ONE_MOMENT, null]);

  await settle(10_000);
  expect([await tap(), await other.tap(), await later.tap()]).toEqual([null, null, null]);
  expect(other.gate.settingsGateHolds(pass)).toBe(false);
});

test('after a sign-out no market is let through, whether it is on screen or not', async () => {
  const { gate, settings } = open();
  await settle();
  const passes = ['ETH', 'BTC'].map((symbol) => gate.settingsGatePassFor(symbol));
  expect(passes.map(gate.settingsGateHolds)).toEqual([true, true]);
  settings.signOut();
  expect(passes.map(gate.settingsGateHolds)).toEqual([false, false]);
});
