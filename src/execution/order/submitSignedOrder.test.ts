import { beforeEach, expect, test, vi } from 'vitest';
import { ExternalSignAbortedError } from '@/auth/externalWallet/externalSignRequests';
import { WalletNotConnectedError } from '@/auth/externalWallet/walletConnection';
import { api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { advanceIntentSession } from '@/core/intentSession';
import { overlayReset, overlayStore } from '@/core/overlay/overlay';
import { t } from '@/i18n/translator';
import { userMessage } from '@/i18n/userMessage';
import { keyValueStore } from '@/platform/keyValueStore';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import { assertPinnedAssetId } from '@/signing/markets/assetIdPins';
import {
  clearAllPendingIntents,
  getPendingIntent,
  hydratePendingIntents,
} from '../intents/pendingIntents';
import { ensureMarginFor } from '../margin/ensureMarginFor';
import type { OrderRoad } from '../posting/orderRoad';
import { VenueTimeoutError } from '../posting/venueErrors';
import { orderOwner } from '../session/orderOwner';
import { fakeDevice } from '../testing/fakeDevice';
import { ANN, orderParams, SIGNATURE } from '../testing/fakeOrder';
import { submitSignedOrder } from './submitSignedOrder';

vi.mock('../margin/ensureMarginFor', () => ({ ensureMarginFor: vi.fn(async () => {}) }));

const steps: string[] = [];
const noted = <Answer>(step: string, answer: Answer) =>
  vi.fn(async () => {
    steps.push(step);
    return answer;
  });
const answered = (status: unknown) => ({
  status: 'ok',
  response: { type: 'order', data: { statuses: [status] } },
});
const RESTING = answered({ resting: { oid: 7 } });

const signAction = noted('sign', SIGNATURE);
const post = noted('post', RESTING);
const ask = vi.fn<OrderRoad['ask']>();
const saysOffline = vi.fn<OrderRoad['saysOffline']>();
const ensureAgent = noted('key', undefined);
let device: Map<string, string>;
let nonce = 1_790_000_000_000;
let live: { current: { wallet?: string; subject?: string } };

const submit = (terms: Partial<SignedOrderParams> = {}) =>
  submitSignedOrder(
    orderParams(terms),
    { owner: orderOwner(live), ensureAgent, signTypedData: vi.fn() },
    {
      store: keyValueStore,
      now: () => 1_790_000_000_000,
      nextNonce: () => ++nonce,
      wait: async () => {},
      saysOffline,
      signAction,
      post: post as never,
      ask,
    },
  );

const records = () => [...device.keys()].filter((key) => key.includes('pendingIntent'));

beforeEach(() => {
  device = fakeDevice();
  live = { current: { wallet: ANN, subject: 'ann' } };
  clearAllPendingIntents();
  overlayReset();
  steps.length = 0;
  ask.mockReset().mockRejectedValue(new Error('info 429'));
  saysOffline.mockReset().mockResolvedValue(false);
  vi.mocked(ensureMarginFor).mockImplementation(async () => void steps.push('margin'));
  vi.spyOn(api, 'POST')
    .mockReset()
    .mockImplementation((async () => ({
      data: { status: 'resting' },
    })) as never);
  queryClient.clear();
  queryClient.setQueryData(queryKeys.builderFee, { status: 'none' });
  queryClient.setQueryData(queryKeys.hlMarkets, {
    env: 'testnet',
    assets: ['BTC', 'ETH'].map((symbol, assetId) => ({ symbol, assetId, szDecimals: 3 })),
  });
});

test('the device has a key before margin is moved, and the record before the post', async () => {
  vi.mocked(keyValueStore.set).mockImplementation(async (key, text) => {
    device.set(key, text);
    if (key.includes('pendingIntent')) steps.push('record');
  });
  expect(await submit()).toEqual({ status: 'resting', venueOrderId: 7 });
  expect(steps).toEqual(['key', 'margin', 'sign', 'record', 'post']);
  expect(records()).toEqual([]);
});

test.each([
  ['filled', { filled: { oid: 7, avgPx: '100', totalSz: '2' } }, { error: 'Too many stops' }, 1],
  ['filled, and its stop stands', { filled: { oid: 7, avgPx: '100', totalSz: '2' } }, 'success', 0],
  ['rests: it has no position yet', { resting: { oid: 7 } }, { error: 'Too many stops' }, 0],
])(
  'a refused stop is named where a position lacks it: the order %s',
  async (_, own, stop, count) => {
    const data = { statuses: [own, stop] };
    post.mockResolvedValueOnce({ status: 'ok', response: { type: 'order', data } } as never);
    const { stopsInDoubt = [] } = await submit({
      tpsl: { sl: { triggerPx: '80', limitPx: '70' } },
    });
    const missing = { user: ANN, symbol: 'BTC', side: 'long', kind: 'sl', triggerPx: '80' };
    expect(stopsInDoubt).toMatchObject(Array(count).fill(missing));
  },
);

test('a reducing order moves no margin', async () => {
  await submit({ reduceOnly: true });
  expect(steps).toEqual(['key', 'sign', 'post']);
});

test.each<[string, Partial<SignedOrderParams>, string]>([
  ['of an unknown market', { symbol: 'DOGE' }, 'Market metadata not loaded for DOGE.'],
  ['whose market has changed its id', { symbol: 'ETH' }, 'Market list mismatch for ETH'],
  [
    'that could rest without a name',
    { tif: 'Alo', clientOrderId: undefined },
    'A resting (Gtc/Alo) order requires a client order id.',
  ],
])('nothing is signed for an order %s', async (_, terms, says) => {
  await assertPinnedAssetId({ symbol: 'ETH', assetId: 5 });
  await expect(submit(terms)).rejects.toThrow(says);
  expect(steps).toEqual([]);
});

test('nothing is posted that the device could not write down', async () => {
  vi.mocked(keyValueStore.set).mockRejectedValue(new Error('disk full'));
  await expect(submit()).rejects.toThrow("Couldn't secure this request on device storage");
  expect(steps).toEqual(['key', 'margin', 'sign']);
});

test.each([
  ['a new order without a network is neither signed nor written down', {}, false, false],
  ['one answer of the venue outweighs what the device says', {}, true, true],
  ['nobody is kept in a position by what the device says', { reduceOnly: true }, false, true],
])('%s', async (_, terms, isReached, isSent) => {
  saysOffline.mockResolvedValue(true);
  if (isReached) ask.mockResolvedValueOnce({} as never);
  else ask.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  const outcome = await submit(terms).catch((error: unknown) => error);
  expect(outcome).toMatchObject(
    isSent ? { status: 'resting' } : { code: 'terminal.venueUnreachableNothingSent' },
  );
  expect(steps.filter((step) => step !== 'key' && step !== 'margin')).toEqual(
    isSent ? ['sign', 'post'] : [],
  );
  expect(records()).toEqual([]);
});

test('no order goes out over a record that cannot be read', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const key = `vorlo.pendingIntent.v1.${ANN.toLowerCase()}.order.order-ticket`;
  device.set(key, '{');
  for (const start of ['this one', 'the next']) {
    await expect(submit(), start).rejects.toMatchObject({ name: 'CorruptIntentRecordError' });
    clearAllPendingIntents();
  }
  expect(steps).toEqual([]);
  expect(device.get(key)).toBe('{');
});

test('a refusal ends the order, a lost answer leaves it open', async () => {
  post.mockResolvedValueOnce(answered({ error: 'Insufficient margin' }) as never);
  await expect(submit()).rejects.toMatchObject({
    name: 'VenueOrderRejectedError',
    message: 'Insufficient margin',
  });
  expect(records()).toEqual([]);

  post.mockRejectedValueOnce(new VenueTimeoutError());
  await expect(submit()).rejects.toMatchObject({ name: 'OrderUnverifiedError', isEarlier: false });
  expect(records()).toHaveLength(1);

  // The next one is refused for it, and must not read as if it had been sent itself.
  await expect(submit()).rejects.toMatchObject({ name: 'OrderUnverifiedError', isEarlier: true });
  expect(records()).toHaveLength(1);
});

test.each([
  [new Error('locked'), 'Sign in again, then retry the order.'],
  [new Error('Must deposit before performing actions.'), 'Deposit funds first.'],
  [new ExternalSignAbortedError('refused'), 'Cancelled in your wallet app. Nothing was sent.'],
  [new WalletNotConnectedError(), 'Reconnect your wallet to sign this, then try again.'],
])('an order refused for its key is over before the next is approved: %s', async (why, says) => {
  const key = `0x${'cd'.repeat(20)}` as const;
  vi.spyOn(getAgentWalletStore(), 'peekAddress').mockResolvedValueOnce(key);
  const response = `User or API Wallet ${key} does not exist.`;
  post.mockResolvedValueOnce({ status: 'err', response } as never);
  let left: string[] | undefined;
  ensureAgent.mockResolvedValueOnce(undefined).mockImplementationOnce(async () => {
    left = records();
    throw why;
  });
  const failure = await submit().catch((error: unknown) => error);
  expect(userMessage(failure, t, '', { venueReasons: false })).toContain(says);
  expect(left).toEqual([]);
});

test('a fee that was taken back is read anew, so that the next tap has it approved', async () => {
  const refusal = 'Builder fee has not been approved.';
  post.mockResolvedValueOnce(answered({ error: refusal }) as never);
  await expect(submit()).rejects.toThrow(refusal);
  expect(queryClient.getQueryState(queryKeys.builderFee)).toMatchObject({ isInvalidated: true });
});

const signOut = () => {
  live.current = {};
  advanceIntentSession();
  clearAllPendingIntents();
};

test('after a change of account nothing is posted for the one before', async () => {
  signAction.mockImplementationOnce(async () => {
    signOut();
    return SIGNATURE;
  });
  await expect(submit()).rejects.toMatchObject({ name: 'IntentSessionChangedError' });
  expect(steps).not.toContain('post');
  expect(records()).toEqual([]);
});

test('an answer that comes after a change of account touches nothing of the new one', async () => {
  post.mockImplementationOnce(async () => {
    signOut();
    return RESTING;
  });
  expect(await submit()).toMatchObject({ status: 'resting' });
  expect(overlayStore.getState().orders).toEqual([]);
  expect(api.POST).not.toHaveBeenCalled();
  expect(records()).toHaveLength(1);
});

test('a late refusal leaves nothing to check for a user who is back, nor holds up anybody else', async () => {
  const signIn = (wallet: string) => {
    signOut();
    live.current = { wallet, subject: wallet };
    return hydratePendingIntents(wallet);
  };
  post.mockImplementationOnce(async () => {
    await signIn(`0x${'bb'.repeat(20)}`);
    expect(await submit()).toMatchObject({ status: 'resting' });
    await signIn(ANN);
    expect(getPendingIntent('order-ticket')).toBeDefined();
    await expect(submit()).rejects.toMatchObject({ name: 'IntentSurfaceBusyError' });
    return answered({ error: 'Insufficient margin' }) as never;
  });
  await expect(submit()).rejects.toThrow('Insufficient margin');
  expect(records()).toEqual([]);
  expect(getPendingIntent('order-ticket')).toBeUndefined();
});
