import { beforeEach, describe, expect, test, vi } from 'vitest';
import { advanceIntentSession, currentIntentSessionGeneration } from '@/core/intentSession';
import { keyValueStore } from '@/platform/keyValueStore';
import { fakeDevice } from '../testing/fakeDevice';
import { earliestArrival, noMarginChangeSince } from './isolatedMarginEvidence';
import { clearDurableMarginAdjust, persistDurableMarginAdjust } from './marginAdjustRecords';
import {
  clearAllPendingMarginAdjusts,
  getPendingMarginAdjust,
  hasCorruptMarginRecord,
  hydratePendingMarginAdjusts,
} from './pendingMarginAdjusts';
import { assertDead } from './resolvePendingMarginAdjust';

const SIGNED = 1_790_000_000_000;
const MINUTE = 60_000;

describe('the earliest arrival of a change', () => {
  const clocks = {
    now: SIGNED + MINUTE,
    monotonic: 70_000,
    venueTimeFor: (ms: number) => ms + 500,
  };

  test.each([
    ['both clocks agree', { atDeviceMs: SIGNED, atMonoMs: 10_000 }, SIGNED + 500 - MINUTE],
    [
      'the phone was set back an hour since',
      { atDeviceMs: SIGNED + 60 * MINUTE, atMonoMs: 10_000 },
      SIGNED + 500 - MINUTE,
    ],
    ['the app was restarted since', { atDeviceMs: SIGNED }, null],
    ['the app was restarted, and its clock ran on', { atDeviceMs: SIGNED, atMonoMs: 80_000 }, null],
    ['the phone is decades off', { atDeviceMs: 1000, atMonoMs: 10_000 }, null],
  ])('%s', (_, signedAt, time) => {
    expect(earliestArrival(signedAt, clocks)).toBe(time);
  });

  test('is unknown without the clock of the venue', () => {
    const venueTimeFor = () => null;
    expect(
      earliestArrival({ atDeviceMs: SIGNED, atMonoMs: 10_000 }, { ...clocks, venueTimeFor }),
    ).toBeNull();
  });
});

describe('the explorer proves that nothing was changed', () => {
  const tx = (time: number, type: string, fields: object = {}, error: unknown = null) => ({
    time,
    error,
    action: { type, ...fields },
  });
  const change = (asset: number, error?: string) =>
    tx(SIGNED + 1, 'updateIsolatedMargin', { asset }, error);
  const older = tx(SIGNED - 1, 'order');

  test.each([
    ['with nothing since', [older], true],
    ['with a change of another market', [change(8), older], true],
    ['with a refused change', [change(7, 'Insufficient margin'), older], true],
    ['not with a change', [change(7), older], false],
    ['not with a list that begins later', [tx(SIGNED, 'order')], false],
    ['not with an empty list', [], false],
  ])('%s', (_, txs, isProven) => {
    expect(noMarginChangeSince(SIGNED, 7, txs)).toBe(isProven);
  });

  test('not when a change names no market', () => {
    const nameless = tx(SIGNED + 1, 'updateIsolatedMargin');
    expect(() => noMarginChangeSince(SIGNED, 7, [nameless, older])).toThrow('not evidence');
  });
});

test.each([
  ['its end has passed at the venue', 101_000, null, 'dead'],
  ['its end has just passed', 100_000, null, 'still being verified'],
  ['the venue cannot be asked', undefined, null, "records couldn't be read"],
  ['the answer has no date', null, null, "clock couldn't be read to judge its expiry"],
  ['its nonce is over two days old', undefined, 172_860_001, 'dead'],
])('a change is settled once it is dead: %s', (_, seenAfter, nowAfter, verdict) => {
  const change = { nonce: SIGNED, expiresAfter: SIGNED + 90_000 };
  const at = (after: number | null) => (after === null ? null : SIGNED + after);
  const evidence = seenAfter === undefined ? null : { observedVenueMs: at(seenAfter) };
  const judge = () => assertDead(change, evidence, at(nowAfter));
  if (verdict === 'dead') expect(judge).not.toThrow();
  else expect(judge).toThrow(verdict);
});

test('a change without an end waits for the age of its nonce', () => {
  const evidence = { observedVenueMs: SIGNED + 60 * MINUTE };
  expect(() => assertDead({ nonce: SIGNED }, evidence, SIGNED + 60 * MINUTE)).toThrow(
    'previous app version',
  );
});

describe('the records', () => {
  const USER = '0xAbCd';
  const KEY = 'vorlo.pendingMarginAdjust.v1.0xabcd.';
  const change = {
    surface: 'margin:BTC',
    user: USER,
    symbol: 'BTC',
    coin: 'BTC',
    asset: 0,
    amountUsd: -20,
    nonce: SIGNED,
    at: SIGNED + 1,
    expiresAfter: SIGNED + 90_000,
  };
  const device = fakeDevice();

  beforeEach(() => {
    device.clear();
    clearAllPendingMarginAdjusts();
  });

  test('outlive a restart, and the next user', async () => {
    await persistDurableMarginAdjust(change, currentIntentSessionGeneration());
    await hydratePendingMarginAdjusts('0xother');
    expect(getPendingMarginAdjust(change.surface)).toBeUndefined();
    await hydratePendingMarginAdjusts(USER);
    expect(getPendingMarginAdjust(change.surface)).toEqual(change);
    clearAllPendingMarginAdjusts();
    expect(getPendingMarginAdjust(change.surface)).toBeUndefined();
    await Promise.all([1, 2].map(() => hydratePendingMarginAdjusts(USER)));
    expect(getPendingMarginAdjust(change.surface)).toEqual(change);
    await clearDurableMarginAdjust(change);
    expect(device.size).toBe(0);
  });

  test('a damaged one locks its own market only', async () => {
    vi.spyOn(console, 'error').mockImplementationOnce(() => {});
    device.set(`${KEY}margin:BTC`, JSON.stringify({ ...change, nonce: 'x' }));
    const { expiresAfter, ...endless } = { ...change, surface: 'margin:ETH', symbol: 'ETH' };
    const stored = { ...endless, expiresAfter: expiresAfter + 1 };
    device.set(`${KEY}margin:ETH`, JSON.stringify(stored));
    await hydratePendingMarginAdjusts(USER);
    expect(hasCorruptMarginRecord('margin:BTC')).toBe(true);
    expect(hasCorruptMarginRecord('margin:ETH')).toBe(false);
    expect(getPendingMarginAdjust('margin:ETH')).toEqual(endless);
  });

  test('are read again after the store has failed', async () => {
    await persistDurableMarginAdjust(change, currentIntentSessionGeneration());
    vi.mocked(keyValueStore.keys).mockRejectedValueOnce(new Error('locked'));
    await expect(hydratePendingMarginAdjusts(USER)).rejects.toThrow('locked');
    await hydratePendingMarginAdjusts(USER);
    expect(getPendingMarginAdjust(change.surface)).toEqual(change);
  });

  test('are written for nobody who has signed out', async () => {
    const generation = currentIntentSessionGeneration();
    advanceIntentSession();
    const late = persistDurableMarginAdjust(change, generation);
    await expect(late).rejects.toMatchObject({
      name: 'IntentSessionChangedError',
      message: expect.stringContaining('margin change was being prepared'),
    });
    expect(device.size).toBe(0);
  });

  test('tell of no change whose owner has left while it was written', async () => {
    vi.mocked(keyValueStore.set).mockImplementationOnce(async (key, text) => {
      device.set(key, text);
      advanceIntentSession();
    });
    const late = persistDurableMarginAdjust(change, currentIntentSessionGeneration());
    await expect(late).rejects.toMatchObject({ name: 'IntentSessionChangedError' });
    expect(device.size).toBe(0);
  });
});
