import { beforeEach, expect, test, vi } from 'vitest';
import type { TwapHistoryRow } from '@/venue/history/twap';
import type { OrderRoad } from '../posting/orderRoad';
import { ANN, SIGNATURE } from '../testing/fakeOrder';
import type { TwapOrder } from './startTwap';

const { device, store, venue } = vi.hoisted(() => {
  const records = new Map<string, string>();
  return {
    device: records,
    store: {
      get: async (key: string) => records.get(key) ?? null,
      set: vi.fn(async (key: string, text: string) => void records.set(key, text)),
      remove: async (key: string) => void records.delete(key),
      keys: async () => [...records.keys()],
    },
    venue: {
      dropDexAccountSnapshot: () => {},
      fetchAssetLeverage: async () => ({ value: 10 }),
      fetchTwapHistory: vi.fn(),
    },
  };
});
vi.mock('@/platform/keyValueStore', () => ({ keyValueStore: store }));
vi.mock('@/venue/userAccount', () => venue);
vi.mock('../margin/ensureMarginFor', () => ({ ensureMarginFor: async () => {} }));
const covers = vi.hoisted(() => vi.fn());
vi.mock('../margin/freeMargin', () => ({ assertMarginCovers: covers }));
vi.mock('../marginAdjust/settleMarginAdjust', () => ({
  settlePendingMarginAdjustForOpen: async () => {},
}));
vi.mock('../markets/signableMarket', () => ({ signableMarket: async () => ({ assetId: 0 }) }));

const post = vi.fn<OrderRoad['post']>();
const RUNS = {
  status: 'ok',
  response: { type: 'twapOrder', data: { status: { running: { twapId: 7 } } } },
};
const order: TwapOrder = {
  symbol: 'BTC',
  side: 'long',
  size: '0.05',
  szDecimals: 5,
  minutes: 30,
  reduceOnly: false,
  notional: 5000,
};
const TAP = 1_790_000_000_000;

/** As the app does it that was started last. */
async function tap(changes: Partial<TwapOrder> = {}) {
  const [{ startTwap }, { orderOwner }] = await Promise.all([
    import('./startTwap'),
    import('../session/orderOwner'),
  ]);
  const owner = orderOwner({ current: { wallet: ANN, subject: 'ann' } });
  const session = { owner, ensureAgent: async () => {}, signTypedData: async () => SIGNATURE };
  return startTwap({ ...order, ...changes }, session, {
    store,
    now: Date.now,
    wait: async () => {},
    nextNonce: Date.now,
    saysOffline: async () => false,
    signAction: async () => SIGNATURE,
    post,
    ask: vi.fn(),
  } as OrderRoad).then(
    ({ status }) => status,
    (error: Error) => error.message,
  );
}

const loseAnswer = () =>
  post.mockImplementationOnce(async () => {
    const { VenueTimeoutError } = await import('../posting/venueErrors');
    throw new VenueTimeoutError();
  });

const inHistory = (timestamp: number): Partial<TwapHistoryRow> => ({
  status: 'activated',
  state: {
    twapId: 7,
    coin: 'BTC',
    side: 'B',
    sz: 0.05,
    minutes: 30,
    timestamp,
  } as TwapHistoryRow['state'],
});

beforeEach(() => {
  vi.resetModules();
  vi.useFakeTimers({ toFake: ['Date'], now: TAP });
  device.clear();
  covers.mockReset();
  post.mockReset().mockResolvedValue(RUNS);
  venue.fetchTwapHistory.mockReset().mockResolvedValue([]);
});

test('a TWAP that was lost before a restart is not started twice', async () => {
  loseAnswer();
  expect(await tap()).toBe('checking');
  vi.resetModules();
  expect(await tap()).toBe('checking');

  // It has arrived after all, and nobody has seen it.
  venue.fetchTwapHistory.mockResolvedValue([inHistory(TAP + 25_000)]);
  vi.setSystemTime(TAP + 600_000);
  expect(await tap()).toBe('started');
  expect(post).toHaveBeenCalledTimes(1);
  expect(await tap()).toBe('started');
  expect(post).toHaveBeenCalledTimes(2);
  expect(device.size).toBe(0);
});

test('what was lost days ago does not pass for the next one', async () => {
  loseAnswer();
  await tap();
  vi.resetModules();
  vi.setSystemTime(TAP + 3 * 86_400_000);
  venue.fetchTwapHistory.mockResolvedValue([inHistory(TAP + 1000)]);
  expect(await tap()).toBe('started');
  expect(post).toHaveBeenCalledTimes(2);
});

test('a TWAP that cannot be paid does not start, and the way out needs no margin', async () => {
  covers.mockRejectedValue(new Error('Insufficient margin'));
  expect(await tap()).toBe('Insufficient margin');
  expect(covers).toHaveBeenLastCalledWith(
    ANN,
    expect.objectContaining({ price: '100000', leverage: '10' }),
  );
  expect(post).not.toHaveBeenCalled();
  expect(await tap({ reduceOnly: true })).toBe('started');
});

test('what never went out holds nothing back', async () => {
  store.set.mockRejectedValueOnce(new Error('disk full'));
  expect(await tap()).toMatch(/^Couldn't secure this request/);
  const preSubmit = () => {
    throw new Error('another leverage');
  };
  expect(await tap({ preSubmit })).toBe('another leverage');
  expect(post).not.toHaveBeenCalled();
  expect(device.size).toBe(0);
});
