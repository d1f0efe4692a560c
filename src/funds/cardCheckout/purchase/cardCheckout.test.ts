import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { PAGE_MESSAGES } from '../page/checkoutPage';
import {
  canCheckOut,
  createCardCheckout,
  takeOver,
  typedUsd,
  type CardCheckout,
} from './cardCheckout';

const world = vi.hoisted(() => ({
  /** By order id. Null: the order cannot be read. */
  orders: new Map<string, { status: string; deliveredUsdc?: string } | null>(),
  pending: undefined as string | undefined,
  isPendingRead: true,
  isOffered: true,
  sessions: 0,
}));
vi.mock('@/core/backend/api', () => {
  const found = (data: unknown) => ({ data, response: { status: 200 } });
  const refused = (status: number) => ({ error: {}, response: { status } });
  return {
    api: {
      async GET(path: string, options?: { params: { path: { orderId: string } } }) {
        if (path === '/v1/deposit/pending') return world.isOffered ? found({}) : refused(404);
        if (path === '/v1/onramp/pending') {
          const open = { orders: [], orderId: world.pending, amountUsd: '60' };
          return world.isPendingRead ? found(open) : refused(500);
        }
        const order = world.orders.get(options!.params.path.orderId);
        return order ? found(order) : refused(500);
      },
      async POST() {
        const orderId = `order-${++world.sessions}`;
        world.orders.set(orderId, { status: 'awaiting-payment' });
        world.pending = orderId;
        return found({ orderId, clientSecret: 's', clientApiKey: 'k', returnUrl: 'https://p/d' });
      },
    },
  };
});
vi.mock('../page/loadPageCode', () => ({
  loadPageCode: async () => ({ code: '', connect: "'none'" }),
}));

let checkout: CardCheckout;
const told: string[] = [];
const close = vi.fn();
const choose = vi.fn<(openUsd: number | null) => Promise<'open' | 'another' | null>>();

function open() {
  checkout = createCardCheckout({
    signer: () => ({ walletAddress: undefined, signTypedData: vi.fn() }),
    close,
    tell: (news) => told.push(news),
    choose,
  });
  takeOver(checkout);
}

beforeEach(() => {
  fakeDevice();
  vi.useFakeTimers();
  world.orders.clear();
  Object.assign(world, { pending: undefined, isPendingRead: true, isOffered: true, sessions: 0 });
  told.length = 0;
  close.mockClear();
  choose.mockReset();
  advanceIntentSession(); // the test before leaves no checkout to this one
  open();
});
afterEach(() => {
  checkout.end();
  vi.useRealTimers();
});

const order = (status: string, deliveredUsdc?: string) => {
  world.pending ??= 'order-0';
  world.orders.set(world.pending, { status, deliveredUsdc });
};

async function checkOut(amount = '60') {
  checkout.type(amount);
  await checkout.checkOut();
}

test.each([
  ['12,5', 12.5, true],
  ['9.99', 9.99, false],
  ['10', 10, true],
  ['1.2.3', 0, false],
  ['25.999', 25.99, true],
])('"%s" is %d dollars', (typed, usd, isEnough) => {
  expect(typedUsd(typed)).toBe(usd);
  expect(canCheckOut(typed)).toBe(isEnough);
});

test('a payment is followed to the deposit, however often the page tells it', async () => {
  await checkOut();
  checkout.onPageMessage(PAGE_MESSAGES.completed);
  checkout.onPageMove('https://p/d?x=1');
  checkout.onPageMessage(PAGE_MESSAGES.error);
  expect(checkout.getState()).toMatchObject({ step: 'delivering', paidUsd: 60 });
  order('delivered', '59.5');
  await vi.advanceTimersByTimeAsync(3000);
  expect(checkout.getState()).toMatchObject({ step: 'deposit', depositUsd: 59.5 });
});

test('a page that has not loaded can be tried again', async () => {
  await checkOut();
  checkout.onPageMessage(PAGE_MESSAGES.error);
  expect(checkout.getState()).toMatchObject({ page: null, isUnavailable: true });
  await checkout.checkOut();
  expect(checkout.getState().page).not.toBeNull();
  expect(choose).not.toHaveBeenCalled();
});

test('a page that was up before it failed may have been paid in', async () => {
  await checkOut();
  checkout.back();
  await checkOut();
  checkout.onPageMessage(PAGE_MESSAGES.error);
  choose.mockResolvedValue(null);
  await checkout.checkOut();
  expect(choose).toHaveBeenCalledOnce();
  expect(world.sessions).toBe(1);
});

test('a card that was charged unseen is not charged again', async () => {
  await checkOut();
  checkout.back();
  order('pending');
  await checkOut('80');
  expect(world.sessions).toBe(1);
  expect(checkout.getState()).toMatchObject({ step: 'delivering', paidUsd: 60 });
});

test('the way back and forth leads to the same checkout', async () => {
  await checkOut();
  checkout.back();
  await checkOut();
  expect(world.sessions).toBe(1);
  expect(checkout.getState().page).not.toBeNull();
});

test.each([
  ['open', 1, { step: 'checkout', paidUsd: 60 }],
  ['another', 2, { step: 'checkout', paidUsd: 80 }],
  [null, 1, { step: 'amount' }],
] as const)(
  'beside a checkout over which the bank may be deciding, another amount is asked about: %s',
  async (choice, sessions, state) => {
    await checkOut();
    const { page } = checkout.getState();
    checkout.back();
    choose.mockResolvedValue(choice);
    await checkOut('80');
    expect(choose.mock.calls).toEqual([[60]]);
    expect(world.sessions).toBe(sessions);
    expect(checkout.getState()).toMatchObject(state);
    if (choice === 'open') expect(checkout.getState().page).toBe(page);
  },
);

test.each([
  ['another', 1, 'checkout'],
  [null, 0, 'amount'],
] as const)(
  'a checkout from before a restart, whose bank may be deciding, is asked about: %s',
  async (choice, sessions, step) => {
    order('awaiting-payment');
    choose.mockResolvedValue(choice);
    await checkOut();
    expect(choose.mock.calls).toEqual([[null]]);
    expect(world.sessions).toBe(sessions);
    expect(checkout.getState().step).toBe(step);
  },
);

test.each([
  ['the same user, who comes back to the same checkout', () => {}, 1],
  ['somebody else, who gets one of their own', advanceIntentSession, 2],
])(
  'a sheet that is closed over the payment and opened again by %s',
  async (_, happens, sessions) => {
    await checkOut();
    happens();
    open();
    await checkOut();
    expect(world.sessions).toBe(sessions);
    expect(checkout.getState().page).not.toBeNull();
  },
);

test('a payment that the backend has not heard of is found again by the next opening', async () => {
  await checkOut();
  checkout.onPageMessage(PAGE_MESSAGES.completed);
  open();
  await checkout.resume();
  expect(checkout.getState()).toMatchObject({ step: 'delivering', paidUsd: 60 });
});

test.each([
  ['failed', 'withdraw.onrampFailedBody'],
  ['refunded', 'withdraw.onrampRefundedToast'],
])(
  'whoever has paid and closed the sheet hears once that the purchase has %s, also after a restart',
  async (status, news) => {
    await checkOut();
    checkout.onPageMessage(PAGE_MESSAGES.completed);
    order(status);
    for (let openings = 0; openings < 2; openings++) {
      advanceIntentSession();
      open();
      await checkout.resume();
    }
    expect(told).toEqual([news]);
  },
);

test('without knowing of an open purchase, none is begun', async () => {
  world.isPendingRead = false;
  await checkOut();
  expect(checkout.getState()).toMatchObject({ step: 'checkout', page: null, isUnavailable: true });
  expect(world.sessions).toBe(0);
});

test('where there are no card deposits, no session is asked for', async () => {
  world.isOffered = false;
  await checkOut();
  expect(checkout.getState().isUnavailable).toBe(true);
  expect(world.sessions).toBe(0);
});

test.each([
  ['delivered', '42', 'deposit', []],
  ['delivered', undefined, 'amount', ['withdraw.onrampAutoDeposit']],
  ['pending', undefined, 'delivering', []],
  ['refunded', undefined, 'amount', ['withdraw.onrampRefundedToast']],
  ['awaiting-payment', undefined, 'amount', []],
] as const)('an open purchase that is %s (%s) opens at "%s"', async (status, usdc, step, news) => {
  order(status, usdc);
  await checkout.resume();
  expect(checkout.getState().step).toBe(step);
  expect(told).toEqual(news);
});

test.each([
  ['failed', 'failed'],
  ['held', 'stalled'],
])('a delivery that ends as "%s" is %s', async (status, delivery) => {
  await checkOut();
  order(status);
  checkout.onPageMessage(PAGE_MESSAGES.completed);
  await vi.advanceTimersByTimeAsync(0);
  expect(checkout.getState().delivery).toBe(delivery);
});
