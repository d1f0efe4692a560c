import { beforeEach, expect, test, vi } from 'vitest';
import type { OrderRoad } from '../posting/orderRoad';
import { ANN, SIGNATURE } from '../testing/fakeOrder';

const backend = vi.hoisted(() => ({ POST: vi.fn() }));
vi.mock('@/core/backend/api', async (load) => ({ ...(await load<object>()), api: backend }));
vi.mock('@/settings/posture', async (load) => ({
  ...(await load<object>()),
  assertExecutionAllowed: () => {},
}));
vi.mock('../markets/signableMarket', () => ({
  signableMarket: async () => ({ assetId: 0, szDecimals: 5 }),
}));
vi.mock('../order/resolveOrderBuilder', () => ({ resolveOrderBuilder: async () => null }));
vi.mock('./venueStops', () => ({ readOrdersBesideStops: async () => [] }));

const device = new Map<string, string>();
const set = vi.fn<OrderRoad['store']['set']>();
let now: number;

/** As the app does it that was started last. */
async function setStop() {
  const [{ setStops }, { orderOwner }] = await Promise.all([
    import('./setStops'),
    import('../session/orderOwner'),
  ]);
  const owner = orderOwner({ current: { wallet: ANN, subject: 'ann' } });
  const legs = [{ tpsl: 'sl', triggerPx: '90000' }] as const;
  const request = { positionId: 'p1', symbol: 'BTC', side: 'long', size: '0', legs } as const;
  return setStops(request, { owner, ensureAgent: async () => {} }, {
    store: {
      get: async (key: string) => device.get(key) ?? null,
      set,
      remove: async (key: string) => void device.delete(key),
    },
    now: () => now,
    nextNonce: () => ++now,
    signAction: async () => SIGNATURE,
    ask: async () => ({ answer: { status: 'unknownOid' }, clockSample: null, observedAtMs: null }),
  } as unknown as OrderRoad).then(
    ({ status }) => status,
    (error: Error) => error.name,
  );
}

const nonces = () =>
  backend.POST.mock.calls.map(([, { body }]) => (body as { nonce: number }).nonce);

beforeEach(() => {
  vi.resetModules();
  device.clear();
  set.mockReset().mockImplementation(async (key, text) => void device.set(key, text));
  now = 1_790_000_000_000;
  backend.POST.mockReset().mockResolvedValue({ data: { status: 'armed' } });
  backend.POST.mockRejectedValueOnce(new TypeError('Failed to fetch'));
});

test('a stop that was lost before a restart cannot be armed beside its second try', async () => {
  expect(await setStop()).toBe('RelayTimeoutError');
  vi.resetModules();
  expect(await setStop()).toBe('armed');
  const [first, second] = nonces();
  expect(second).toBe(first);
  expect(device.size).toBe(0);
  await setStop();
  expect(nonces()[2]).toBeGreaterThan(first!);
});

test('a day later the venue would refuse its nonce', async () => {
  await setStop();
  now += 90_000_000;
  expect(await setStop()).toBe('armed');
  expect(nonces()[1]).toBeGreaterThan(1_790_090_000_000);
});

test('protection waits for no device', async () => {
  set.mockRejectedValue(new Error('disk full'));
  backend.POST.mockReset().mockResolvedValue({ data: { status: 'armed' } });
  expect(await setStop()).toBe('armed');
});
