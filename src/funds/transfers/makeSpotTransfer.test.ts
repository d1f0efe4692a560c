import { beforeEach, expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import {
  advanceIntentSession,
  currentIntentSessionGeneration,
  sessionWatch,
} from '@/core/intentSession';
import { noteVenueClockSample } from '@/execution/posting/venueClock';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { SIGNATURE } from '@/execution/testing/fakeOrder';
import { keyValueStore } from '@/platform/keyValueStore';
import { buildUsdClassTransferTypedData } from '@/signing/documents/typedDocuments';
import type { LedgerUpdate } from '@/venue/history/ledger';
import { resolveAccountMode, walkLedgerUpdates } from '@/venue/userAccount';
import {
  getPendingSpotTransfer,
  hydratePendingSpotTransfer,
  spotTransferHoldsSweep,
} from '../ledgerProof/pendingSpotTransfer';
import { SPOT_TRANSFER_STALE_MS } from '../ledgerProof/spotTransferLedger';
import { makeSpotTransfer } from './makeSpotTransfer';
import { settleSpotTransfer } from './settleSpotTransfer';
import { noteSpotArrival } from './spotArrival';

vi.mock('@/venue/userAccount', { spy: true });
vi.mock('@/portfolio/balances/invalidateBalances', () => ({ invalidateBalances: vi.fn() }));
vi.mock('@/settings/posture', async (original) => ({
  ...(await original<object>()),
  assertSigningAllowed: () => {},
}));

const NOW = Date.UTC(2026, 4, 1, 12);
const walk = vi.mocked(walkLedgerUpdates);
const post = vi.spyOn(api, 'POST');
const sign = vi.fn();
const transfer = { amount: '50.00' };
let device: Map<string, string>;
let isOpen = true;
let wallet = '';
let wallets = 0;

const ledger = (rows: LedgerUpdate[] = [], complete = true) => ({
  rows,
  complete,
  dateHeader: new Date(Date.now()).toUTCString(),
});

/** What the backend answers to the submit. */
let relayed: () => Promise<object>;
const submits = () => post.mock.calls.filter(([path]) => path.endsWith('/submit')).length;

function confirm(toPerp = true) {
  const isSignedIn = sessionWatch();
  const owner = { wallet, generation: currentIntentSessionGeneration(), isSignedIn };
  return makeSpotTransfer({ owner, signTypedData: sign }, { ...transfer, toPerp }, () => isOpen);
}

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  device = fakeDevice();
  wallet = `0xA${wallets++}`;
  isOpen = true;
  sign.mockReset().mockResolvedValue(SIGNATURE);
  walk.mockReset().mockImplementation(async () => ledger());
  vi.mocked(resolveAccountMode).mockReset().mockResolvedValue('standard');
  relayed = async () => ({ data: { amount: '50' } });
  post.mockReset().mockImplementation((async (path: string) => {
    if (path.endsWith('/submit')) return relayed();
    const toPerp = path.includes('to-perp');
    const typedData = buildUsdClassTransferTypedData({ amount: '50', toPerp, nonce: 7 });
    return { data: { typedData, nonce: 7, amount: '50' } };
  }) as never);
});

test('the record is on the device when the transfer leaves, and gone once it was made', async () => {
  let stored: string[] = [];
  relayed = async () => {
    stored = [...device.values()];
    expect(await spotTransferHoldsSweep(wallet)).toBe(true);
    return { data: {} };
  };
  expect(await confirm()).toBe(true);
  expect(JSON.parse(stored[0]!)).toEqual({
    amount: '50.00',
    tapAt: NOW,
    seenHashes: [],
    venueAnchorMs: NOW,
    toPerp: true,
  });
  expect([device.size, await spotTransferHoldsSweep(wallet)]).toEqual([0, false]);
  expect(post).toHaveBeenLastCalledWith('/v1/hyperliquid/transfer-to-perp/submit', {
    body: { amount: '50', nonce: 7, signature: SIGNATURE },
  });
});

test('a second equal transfer finds the first one in the ledger, also on a phone that is hours fast', async () => {
  vi.setSystemTime(NOW + 7 * 3_600_000);
  noteVenueClockSample(NOW);
  const rows: LedgerUpdate[] = [];
  walk.mockImplementation(async (_user, startTime) => ({
    rows: rows.filter(({ time }) => time >= startTime),
    complete: true,
    dateHeader: new Date(NOW).toUTCString(),
  }));
  relayed = async () => {
    const delta = { type: 'accountClassTransfer', usdc: '50', toPerp: true };
    rows.push({ time: NOW, hash: `0x${rows.length}`, delta });
    return { data: {} };
  };
  expect([await confirm(), await confirm()]).toEqual([true, true]);
});

test('whoever moves money to Spot is not asked whether they want it back', async () => {
  const isAskedAbout = (total: number) =>
    noteSpotArrival(wallet, { total, at: NOW, soldSince: async () => 0 });
  expect(await isAskedAbout(20.1)).toBe(true);
  expect(await confirm(false)).toBe(true);
  expect(await isAskedAbout(70.1)).toBe(false);
  expect(await isAskedAbout(75)).toBe(true);
});

test.each<[string, () => void]>([
  ['a ledger cut short', () => walk.mockResolvedValue(ledger([], false))],
  ['a ledger without a time', () => walk.mockResolvedValue({ ...ledger(), dateHeader: null })],
  ['a ledger that cannot be read', () => walk.mockRejectedValue(new Error('503'))],
  [
    'an unknown kind of account',
    () => vi.mocked(resolveAccountMode).mockRejectedValue(new Error()),
  ],
  ['one balance for all', () => vi.mocked(resolveAccountMode).mockResolvedValue('unified')],
])('%s is found out before the wallet is asked', async (_what, breaks) => {
  breaks();
  await expect(confirm()).rejects.toMatchObject({ name: 'UserError' });
  expect(sign).not.toHaveBeenCalled();
});

test.each<[string, () => unknown]>([
  ['the sheet is closed', () => (isOpen = false)],
  ['somebody else signs in', advanceIntentSession],
  ['the device is full', () => vi.mocked(keyValueStore.set).mockRejectedValue(new Error('full'))],
])('nothing leaves when %s while the wallet signs', async (_what, happens) => {
  sign.mockImplementation(async () => {
    happens();
    return SIGNATURE;
  });
  await expect(confirm()).rejects.toThrow();
  expect([submits(), device.size, getPendingSpotTransfer(wallet)]).toEqual([0, 0, null]);
});

test('after a slow signature the ledger is read again, so that nothing older is taken for the transfer', async () => {
  const row = { time: NOW + 1000, hash: '0x1', delta: { type: 'deposit' } };
  sign.mockImplementation(async () => {
    walk.mockResolvedValue(ledger([row]));
    vi.setSystemTime(NOW + 6000);
    return SIGNATURE;
  });
  relayed = () => Promise.reject(new Error('lost'));
  expect(await confirm()).toBe(false);
  expect(getPendingSpotTransfer(wallet)).toMatchObject({
    tapAt: NOW + 6000,
    seenHashes: ['0x1'],
    venueAnchorMs: NOW + 1000,
  });
});

test('a refusal proves that nothing moved; a lost answer holds every other transfer', async () => {
  relayed = async () => ({ error: { error: { message: 'No.' } }, response: { status: 400 } });
  await expect(confirm()).rejects.toThrow('No.');
  expect(getPendingSpotTransfer(wallet)).toBeNull();
  relayed = async () => ({ error: {}, response: { status: 502 } });
  expect(await confirm()).toBe(false);
  expect(await confirm()).toBe(false);
  expect([submits(), device.size]).toEqual([2, 1]);
});

test('a transfer is given up only when nobody can still be at work on it', async () => {
  let answer = (_: object) => {};
  relayed = () => new Promise((resolve) => (answer = resolve));
  const running = confirm();
  await expect.poll(submits).toBe(1);
  const record = getPendingSpotTransfer(wallet)!;
  vi.setSystemTime(record.tapAt + SPOT_TRANSFER_STALE_MS + 1);
  // The phone slept, and the request is still out.
  expect(await settleSpotTransfer(wallet, record)).toBe('unknown');
  answer({ error: {}, response: { status: 502 } });
  expect(await running).toBe(false);
  expect(await settleSpotTransfer(wallet, record)).toBe('not-moved');
  expect(device.size).toBe(0);
});

test('a clock that is set back does not keep a lost transfer in doubt for as long', async () => {
  relayed = () => Promise.reject(new Error('lost'));
  expect(await confirm()).toBe(false);
  vi.setSystemTime(NOW - 24 * 3_600_000);
  const settle = async () =>
    settleSpotTransfer(wallet, (await hydratePendingSpotTransfer(wallet))!);
  expect(await settle()).toBe('unknown');
  await vi.advanceTimersByTimeAsync(SPOT_TRANSFER_STALE_MS + 1);
  expect(await settle()).toBe('not-moved');
});

test('a late row of one transfer is not taken for an equal one right after it', async () => {
  const row = (hash: string) => ({
    time: NOW,
    hash,
    delta: { type: 'accountClassTransfer', toPerp: true, usdc: '50.0' },
  });
  expect(await confirm()).toBe(true);
  expect(await confirm(false)).toBe(true); // the other way is another transfer

  relayed = () => Promise.reject(new Error('lost'));
  const second = confirm();
  await vi.advanceTimersByTimeAsync(3000);
  expect(submits()).toBe(2);
  walk.mockResolvedValue(ledger([row('0x1')]));
  await vi.advanceTimersByTimeAsync(2000);
  expect(await second).toBe(false);
  const record = getPendingSpotTransfer(wallet)!;
  expect(await settleSpotTransfer(wallet, record)).toBe('unknown');
  walk.mockResolvedValue(ledger([row('0x1'), row('0x2')]));
  expect(await settleSpotTransfer(wallet, record)).toBe('moved');
});

test('while such a row stays away nothing is sent, and who leaves waits no longer', async () => {
  expect(await confirm()).toBe(true);
  const failure = expect(confirm()).rejects.toMatchObject({ name: 'UserError' });
  await vi.advanceTimersByTimeAsync(30_000);
  await failure;
  const left = expect(confirm()).rejects.toThrow('abandoned');
  isOpen = false;
  await vi.advanceTimersByTimeAsync(2000);
  await left;
  expect(submits()).toBe(1);
});
