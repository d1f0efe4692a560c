import type { DepositArrival, OnrampOrder } from '@contract/backend';
import type { OnrampTransaction } from '@contract/login';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import type { AttachOutcome, CreateOutcome, HintOutcome } from '../orders/onrampCalls';
import { createFiatOnrampController, type FiatOnrampController } from './fiatOnrampController';

const WALLET = `0x${'ab'.repeat(20)}`;
const HASH = `0x${'12'.repeat(32)}`;

/** A backend and a provider that keep few rules, and write down what they are asked. */
function openWorld() {
  const orders = new Map<string, OnrampOrder>();
  const log: string[] = [];
  const world = {
    log,
    orders,
    wallet: WALLET as string | undefined,
    transaction: undefined as OnrampTransaction | undefined,
    arrivals: [] as DepositArrival[],
    signsDeposits: true,
    isOnline: true,
    /** Take the place of the next answers. */
    creates: [] as CreateOutcome[],
    attaches: [] as AttachOutcome[],
    hint: 'recorded' as HintOutcome['kind'],
    pending: null as OnrampOrder[] | null,
    leaveBrowser: () => {},
    add(fields: Partial<OnrampOrder> = {}): OnrampOrder {
      const order: OnrampOrder = {
        orderId: `order-${orders.size + 1}`,
        provider: 'privy-moonpay',
        address: WALLET,
        addressIsCurrent: true,
        amount: '250',
        amountUnit: 'usdc',
        status: 'created',
        createdAt: '2026-01-01T00:00:00.000Z',
        ...fields,
      };
      orders.set(order.orderId, order);
      return order;
    },
    change(orderId: string, fields: Partial<OnrampOrder>) {
      orders.set(orderId, { ...orders.get(orderId)!, ...fields });
    },
  };
  let signatures = 0;
  const controller = createFiatOnrampController({
    localWallet: () => world.wallet,
    executionAllowed: true,
    mintKey: () => 'key',
    fetchRailSyncing: async () => false,
    sweepKick: async () => log.push('sweep'),
    signsDeposits: () => world.signsDeposits,
    fetchArrivals: async () => world.arrivals,
    provider: () => ({
      async sign({ address }) {
        log.push(`sign ${address === WALLET}`);
        signatures++;
        return { signedUrl: `url-${signatures}`, externalTransactionId: `ref-${signatures}` };
      },
      async getTransactionStatus({ transactionId }) {
        log.push(`status ${transactionId}`);
        return world.transaction;
      },
      openBrowser(url) {
        log.push(`open ${url}`);
        return new Promise((resolve) => (world.leaveBrowser = resolve));
      },
    }),
    calls: {
      fetchTapTimeGate: async () => ({ enabled: true, reason: 'on' }),
      fetchPendingOrders: async () => world.pending,
      getOrder: async (orderId) => orders.get(orderId) ?? null,
      async createOrder({ acknowledgeOpenOrders = [] }) {
        log.push(`create ${acknowledgeOpenOrders}`.trim());
        return world.creates.shift() ?? { kind: 'created', order: world.add() };
      },
      async attachOrder(orderId, providerRef) {
        log.push(`attach ${orderId} ${providerRef}`);
        const order = { ...orders.get(orderId)!, providerRef };
        return world.attaches.shift() ?? { kind: 'attached', order };
      },
      async cancelOrder(orderId) {
        log.push(`cancel ${orderId}`);
        if (!world.isOnline) return { kind: 'failed' };
        world.change(orderId, { status: 'cancelled' });
        return { kind: 'cancelled', order: null };
      },
      async postHint(orderId, { status }) {
        log.push(`hint ${orderId} ${status}`);
        return { kind: world.hint, order: null };
      },
    },
  });
  return { world, controller };
}

let world: ReturnType<typeof openWorld>['world'];
let controller: FiatOnrampController;
const kind = () => controller.getView().state.kind;
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

beforeEach(() => {
  fakeDevice();
  vi.useFakeTimers({ now: Date.UTC(2026, 0, 1, 12) });
  ({ world, controller } = openWorld());
});
afterEach(() => {
  controller.reset();
  vi.useRealTimers();
});

async function buy() {
  void controller.start('250', 'card');
  await pass(0);
}

test('a purchase is followed from the tap to the credited deposit', async () => {
  await buy();
  const asked = world.log.filter((line) => !line.startsWith('status'));
  expect(asked).toEqual(['create', 'sign true', 'attach order-1 ref-1', 'open url-1']);
  expect(controller.getView()).toMatchObject({
    state: { kind: 'tabOpen' },
    actions: { close: false, checkAgain: false },
  });

  world.transaction = { status: 'pending' };
  world.leaveBrowser();
  await pass(3000);
  expect(kind()).toBe('processing');

  world.change('order-1', { status: 'delivered', deliveryTxHash: HASH, deliveredUsdc: '250' });
  await pass(10_000);
  expect(controller.getView().state).toMatchObject({ kind: 'arrived', arrivedUsdc: '250' });
  expect(world.log).toContain('sweep');
  world.arrivals = [
    { txHash: HASH, onrampOrderId: 'order-1', state: 'credited' } as DepositArrival,
  ];
  await pass(10_000);
  expect(kind()).toBe('credited');

  world.log.length = 0;
  await pass(600_000);
  expect(world.log).toEqual([]);
});

test('two quick taps buy once', async () => {
  void controller.start('250', 'card');
  void controller.start('250', 'card');
  await pass(0);
  expect(world.log.filter((line) => line.startsWith('create'))).toHaveLength(1);
});

test.each(['1.0000001', ''])('the amount "%s" asks nobody for anything', async (amount) => {
  await controller.start(amount, 'card');
  expect(controller.getView().state).toEqual({ kind: 'unavailable', cause: 'create' });
  expect(world.log).toEqual([]);
});

test('after a lost answer to the attach one checkout opens, and one order is open', async () => {
  world.attaches = [{ kind: 'transport' }, { kind: 'conflict' }];
  await buy();
  expect(world.log.slice(0, 8)).toEqual([
    'create',
    'sign true',
    'attach order-1 ref-1',
    'sign true',
    'attach order-1 ref-2',
    'cancel order-1',
    'create',
    'attach order-2 ref-2',
  ]);
  expect(world.log.filter((line) => line.startsWith('open'))).toEqual(['open url-2']);
});

test.each<[string, AttachOutcome[]]>([
  ['no answer twice', [{ kind: 'transport' }, { kind: 'transport' }]],
  ['an old wallet twice', [{ kind: 'addressStale' }, { kind: 'addressStale' }]],
  ['what is no order, twice', Array(2).fill({ kind: 'attached', order: {} as OnrampOrder })],
])('%s opens no checkout', async (_case, attaches) => {
  world.attaches = attaches;
  await buy();
  expect(controller.getView().state).toEqual({ kind: 'unavailable', cause: 'attach' });
  expect(world.log.join()).not.toContain('open');
});

test('a wallet that is not this device’s is never signed for', async () => {
  const order = world.add({ address: `0x${'99'.repeat(20)}` });
  world.creates = [
    { kind: 'created', order },
    { kind: 'created', order },
  ];
  await buy();
  expect(kind()).toBe('unavailable');
  expect(world.log.join()).not.toContain('sign');
});

test('an open purchase stands in the way until the user wants a second one', async () => {
  const old = world.add({ providerRef: 'old' });
  const consent: CreateOutcome = { kind: 'consent', openOrders: [old] };
  world.creates = [consent, consent];
  await buy();
  expect(controller.getView().state).toMatchObject({ kind: 'consent', openOrders: [old] });
  await controller.checkAgain();
  expect(kind()).toBe('consent');
  expect(world.log.join()).not.toContain('open');
  void controller.acknowledgeAndRetry();
  await pass(0);
  expect(world.log).toContain('create order-1');
  expect(kind()).toBe('tabOpen');
});

test('a question that is closed while one of its purchases is cancelled opens nothing', async () => {
  const old = world.add({ providerRef: 'old' });
  world.creates = [{ kind: 'consent', openOrders: [old] }];
  await buy();
  const cancelled = controller.cancelMember(old.orderId);
  void controller.close();
  await cancelled;
  expect(world.log.join()).not.toContain('open');
  expect(kind()).toBe('idle');
});

test('a sign-out ends a purchase at its next step, and leaves nothing to the next person', async () => {
  void controller.start('250', 'card');
  controller.reset();
  await pass(0);
  expect(world.log.join()).not.toContain('open');
  await buy();
  expect(kind()).toBe('tabOpen');
  controller.reset();
  world.log.length = 0;
  world.leaveBrowser();
  await pass(600_000);
  expect(world.log).toEqual([]);
  expect(controller.getView().state).toEqual({ kind: 'idle' });
  expect(controller.sessionKinds()).toEqual({});
});

test('a checkout that was left without a payment is in progress after a minute', async () => {
  await buy();
  world.leaveBrowser();
  await pass(50_000);
  expect(kind()).toBe('checking');
  await pass(15_000);
  expect(kind()).toBe('paymentInProgress');
  world.isOnline = false;
  expect(await controller.cancelPurchase()).toBe(false);
  expect(kind()).toBe('paymentInProgress');
  world.isOnline = true;
  expect(await controller.cancelPurchase()).toBe(true);
  expect(kind()).toBe('cancelled');
  expect(controller.reconcileRefs()).toEqual(['order-1']);
});

test('a payment that the backend has not heard of is shown in place of a new purchase', async () => {
  world.hint = 'failed';
  world.transaction = { status: 'pending' };
  await buy();
  world.leaveBrowser();
  await pass(10_000);
  await controller.close();
  world.log.length = 0;
  await buy();
  expect(kind()).toBe('processing');
  expect(world.log.join()).not.toContain('create');

  world.hint = 'recorded';
  await pass(3000);
  await controller.close();
  await buy();
  expect(world.log).toContain('create');
});

test('a payment that is never delivered stalls, and a look again goes on', async () => {
  world.transaction = { status: 'pending' };
  await buy();
  world.leaveBrowser();
  await pass(320_000);
  expect(controller.getView()).toMatchObject({
    state: { kind: 'stalled', contactSupport: false },
    polling: false,
  });
  await controller.resumeFromPending('tick', [world.add({ orderId: 'order-1', providerRef: 'r' })]);
  expect(kind()).toBe('stalled');
  await controller.checkAgain();
  expect(controller.getView()).toMatchObject({ state: { kind: 'processing' }, polling: true });
});

test('the newest three open purchases are watched, and the others looked at in turn', async () => {
  const pending = [1, 2, 3, 4, 5].map((day) =>
    world.add({ providerRef: `ref-${day}`, attachedAt: `2026-01-0${day}T00:00:00.000Z` }),
  );
  pending.push(world.add({}));
  pending.push(world.add({ providerRef: 'gone', status: 'cancelled' }));
  world.pending = pending;
  world.transaction = { status: 'pending' };
  await controller.resumeFromPending();
  expect(Object.keys(controller.sessionKinds())).toEqual(['order-5', 'order-4', 'order-3']);
  expect(controller.reconcileRefs()).toEqual(['order-7', 'order-2', 'order-1']);
  expect(world.log).toContain('hint order-7 pending');

  world.log.length = 0;
  await controller.runReconcileCycle();
  expect(world.log).toContain('status gone');
  expect(world.log.join()).not.toContain('hint order-7');
  world.hint = 'closed';
  world.transaction = { status: 'completed' };
  await controller.runReconcileCycle();
  expect(controller.reconcileRefs()).toEqual([]);
});

test('a failed read ends no purchase', async () => {
  await buy();
  world.leaveBrowser();
  world.pending = null;
  await controller.resumeFromPending('foreground');
  world.orders.clear();
  await pass(30_000);
  expect(controller.sessionKinds()).toEqual({ 'order-1': 'checking' });
});

test('USDC that goes to another wallet is never called this one’s', async () => {
  await buy();
  world.leaveBrowser();
  world.change('order-1', { addressIsCurrent: false });
  await pass(10_000);
  expect(controller.getView().state).toMatchObject({ kind: 'previousWallet', address: WALLET });
  world.change('order-1', { status: 'delivered' });
  await pass(10_000);
  expect(kind()).toBe('previousWallet');
  expect(world.log).not.toContain('sweep');
});

test('a purchase that was closed comes back once, when it is paid, and then lets another begin', async () => {
  await buy();
  world.leaveBrowser();
  await pass(60_000);
  expect(kind()).toBe('paymentInProgress');
  await controller.close();
  world.transaction = { status: 'pending' };
  await pass(10_000);
  expect(kind()).toBe('processing');

  await controller.close();
  const order = { ...world.orders.get('order-1')!, providerRef: 'ref-1', hasPaymentEvidence: true };
  await controller.resumeFromPending('launch', [order]);
  await pass(20_000);
  expect(kind()).toBe('idle');
  await buy();
  expect(world.log.filter((line) => line === 'create')).toHaveLength(2);
});

test.each(['refunded', 'failed'])(
  'a paid purchase that has %s long after it was closed is told of, once',
  async (status) => {
    world.transaction = { status: 'pending' };
    await buy();
    world.leaveBrowser();
    await pass(320_000);
    expect(kind()).toBe('stalled');
    await controller.close();
    world.change('order-1', { status });
    await controller.resumeFromPending('foreground', []);
    await pass(0);
    expect(kind()).toBe(status);
    await controller.close();
    await controller.resumeFromPending('foreground', []);
    await pass(0);
    expect(kind()).toBe('idle');
  },
);

test.each([
  ['refunded', ['refunded', 'idle']],
  ['delivered', ['idle', 'idle']],
])('what became of a payment is told once after a restart: %s', async (status, kinds) => {
  world.transaction = { status: 'pending' };
  await buy();
  world.leaveBrowser();
  await pass(3000);
  await controller.close();
  world.change('order-1', { status });
  const seen = [];
  for (let starts = 0; starts < 2; starts++) {
    controller.reset();
    await controller.resumeFromPending('launch', []);
    seen.push(kind());
    await controller.close();
  }
  expect(seen).toEqual(kinds);
});

test.each<[string, Partial<DepositArrival>, boolean, string | undefined]>([
  ['the app signs for', { awaitingSignature: true }, true, '250'],
  ['waits for the wallet app of its user', { awaitingSignature: true }, false, undefined],
  ['is less than the minimum', { awaitingMin: true }, true, undefined],
])(
  'only what is credited by itself shows its amount: USDC that %s',
  async (_case, fields, signsDeposits, usdc) => {
    world.signsDeposits = signsDeposits;
    world.arrivals = [
      { txHash: HASH, onrampOrderId: 'order-1', state: 'detected', ...fields } as DepositArrival,
    ];
    await buy();
    world.leaveBrowser();
    world.change('order-1', { status: 'delivered', deliveryTxHash: HASH, deliveredUsdc: '250' });
    await pass(10_000);
    expect(controller.getView().state).toMatchObject({ kind: 'arrived', arrivedUsdc: usdc });
  },
);
