import { beforeEach, expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { keyValueStore } from '@/platform/keyValueStore';
import { clearAllPendingIntents } from '../intents/pendingIntents';
import type { OrderRoad } from '../posting/orderRoad';
import { VenueTimeoutError } from '../posting/venueErrors';
import { orderOwner } from '../session/orderOwner';
import { fakeDevice } from '../testing/fakeDevice';
import { ANN, SIGNATURE } from '../testing/fakeOrder';
import { submitSignedClose } from './submitSignedClose';

vi.mock('../markets/exitMarkets', () => ({ exitMarketList: async () => null }));
vi.spyOn(console, 'error').mockImplementation(() => {});
vi.spyOn(console, 'warn').mockImplementation(() => {});

const KEY = `vorlo.pendingIntent.v1.${ANN.toLowerCase()}.order.close:SOL`;
const LOST = new VenueTimeoutError();

let device: Map<string, string>;
let position: number;
let now: number;
/** What was closed by each order, by its id. */
let fills: Map<string, number>;
/** How the network treats what is posted and asked. */
let network: 'up' | 'down' | 'loses answers';
let refusal: string | null;

const post: OrderRoad['post'] = async (action) => {
  if (network === 'down') throw LOST;
  const [{ c, s }] = action.orders as unknown as [{ c: string; s: string }];
  const size = Math.min(Number(s), position);
  if (fills.has(c)) return { status: 'err', response: 'Invalid nonce' };
  const error = refusal ?? (size === 0 && 'Reduce only order would increase position.');
  if (error) return answered({ error });
  position -= size;
  fills.set(c, size);
  if (network === 'loses answers') throw LOST;
  return answered({ filled: { oid: fills.size, avgPx: '100', totalSz: String(size) } });
};
const answered = (status: object) => ({
  status: 'ok',
  response: { type: 'order', data: { statuses: [status] } },
});
const ask = vi.fn<OrderRoad['ask']>(async ({ oid: cloid }) => {
  if (network !== 'up') throw LOST;
  const size = fills.get(cloid as string);
  const order = { oid: 7, cloid, origSz: String(size), sz: '0' };
  const answer =
    size === undefined
      ? { status: 'unknownOid' }
      : { status: 'order', order: { status: 'filled', order } };
  return { answer, clockSample: { serverMs: now, deviceAtMs: now }, observedAtMs: now };
});

const close = (closeSize: number, isWhole = false) =>
  submitSignedClose(
    {
      symbol: 'SOL',
      side: 'long',
      closeSize: String(closeSize),
      isWhole,
      reviewedExitPrice: '100',
      quoteAgeMs: 0,
    },
    {
      owner: orderOwner({ current: { wallet: ANN, subject: 'ann' } }),
      ensureAgent: async () => {},
    },
    {
      store: keyValueStore,
      now: () => now,
      nextNonce: () => ++now,
      wait: async () => {},
      saysOffline: async () => false,
      signAction: async () => SIGNATURE,
      post,
      ask,
    },
  ).then(
    ({ totalSz }) => totalSz,
    (error: Error) => error.name,
  );

beforeEach(() => {
  device = fakeDevice();
  clearAllPendingIntents();
  [position, now, fills] = [5, 1_790_000_000_000, new Map()];
  [network, refusal] = ['up', null];
  vi.spyOn(api, 'POST').mockResolvedValue({ data: { status: 'filled' } } as never);
  queryClient.setQueryData(queryKeys.builderFee, { status: 'none' });
  queryClient.setQueryData(queryKeys.hlMarkets, {
    env: 'testnet',
    assets: [{ symbol: 'SOL', assetId: 5, szDecimals: 2 }],
  });
});

const lose = async (how: typeof network) => {
  network = how;
  expect(await close(1)).toBe('OrderUnverifiedError');
  network = 'up';
};

test.each<[string, () => unknown]>([
  ['that never arrived', () => lose('down')],
  ['whose answer was lost', () => lose('loses answers')],
  [
    'that has expired',
    async () => {
      await lose('down');
      now += 110_000;
    },
  ],
  [
    'of which nobody can tell',
    async () => {
      await lose('down');
      ask.mockRejectedValueOnce(LOST);
    },
  ],
  [
    'that was in doubt until somebody else had closed all',
    async () => {
      await lose('down');
      ask.mockRejectedValueOnce(LOST);
      position = 0;
    },
  ],
  ['whose record is damaged', () => void device.set(KEY, '{')],
])('all of a position is closed at once beside a close %s', async (_, before) => {
  await before();
  await close(5, true);
  expect(position).toBe(0);

  // What is over takes nothing from the next position, nor holds anybody in it.
  position = 3;
  expect(await close(1)).toBe('1');
  expect(position).toBe(2);
  expect([...device.keys()].filter((key) => key.includes('pendingIntent'))).toEqual([]);
});

test('a device that can store nothing keeps nobody in a position', async () => {
  vi.mocked(keyValueStore.keys).mockRejectedValue(new Error('locked'));
  vi.mocked(keyValueStore.set).mockRejectedValue(new Error('disk full'));
  expect(await close(5, true)).toBe('5');
  position = 3;
  expect(await close(1)).toBe('Error');
  expect(position).toBe(3);
});

test('a part is closed beside what was not carried out, and only told of what was', async () => {
  await lose('loses answers');
  expect(await close(1)).toBe('UserError');
  expect(position).toBe(4);

  await lose('down');
  now += 140_000;
  expect(await close(1)).toBe('1');
  expect(position).toBe(3);
});

test('a close that is refused leaves the one before it on the device', async () => {
  await lose('down');
  const earlier = device.get(KEY);
  ask.mockRejectedValueOnce(LOST);
  refusal = 'Insufficient liquidity';
  expect(await close(5, true)).toBe('VenueOrderRejectedError');
  expect(device.get(KEY)).toBe(earlier);
});
