import type { OnrampOrder } from '@contract/backend';
import { expect, test, vi } from 'vitest';
import { sandboxForBuild } from '@/settings/onramp';
import { fiatOnrampRowsVisible, readFiatOnrampGate } from './fiatOnrampGate';
import { attachOrder, cancelOrder, createOrder, postHint } from './onrampCalls';
import { buildSignRequest } from './signRequest';

const world = vi.hoisted(() => ({
  answer: (_path: string, _options: unknown): Promise<object> => Promise.resolve({}),
}));
vi.mock('@/core/backend/api', () => ({
  api: { POST: (path: string, options: unknown) => world.answer(path, options) },
}));

const WALLET = `0x${'Ab'.repeat(20)}`;
const ORDER: OnrampOrder = {
  orderId: 'one',
  provider: 'privy-moonpay',
  address: WALLET,
  amount: '12.5',
  amountUnit: 'usdc',
  status: 'created',
  createdAt: '2026-01-01T00:00:00.000Z',
};

test.each([
  [undefined, 'unread'],
  [{}, 'off'],
  [{ fiatOnramp: { enabled: true } }, 'on'],
  [{ fiatOnramp: { enabled: 'true' } }, 'off'],
  [{ fiatOnramp: { enabled: false, paused: true, syncing: true } }, 'paused'],
  [{ fiatOnramp: { reason: 'syncing' } }, 'syncing'],
  [{ fiatOnramp: { reason: 'holiday' } }, 'off'],
])('the rail’s answer %j makes the gate "%s"', (body, reason) => {
  const gate = readFiatOnrampGate(body);
  expect(gate).toEqual({ enabled: reason === 'on', reason });
  expect(fiatOnrampRowsVisible(gate, { executionAllowed: true })).toBe(reason === 'on');
  expect(fiatOnrampRowsVisible(gate, { executionAllowed: false })).toBe(false);
});

test('play money is never taken for real USDC', () => {
  expect(sandboxForBuild('1', false)).toBe(true);
  expect(sandboxForBuild('1', true)).toBe(false);
  expect(sandboxForBuild(undefined, false)).toBe(false);
});

test('the checkout is signed for what the order says', () => {
  const { input } = buildSignRequest(ORDER, WALLET.toLowerCase(), false);
  expect(input).toMatchObject({ address: WALLET, config: { quoteCurrencyAmount: 12.5 } });
});

test.each([
  ['another wallet', { address: `0x${'12'.repeat(20)}` }, "is not this device's wallet"],
  ['no address', { address: '0x12' }, 'no valid delivery address'],
  ['another unit', { amountUnit: 'usd' }, 'amountUnit "usd" is not usdc'],
  ['seven decimals', { amount: '1.0000001' }, 'not a canonical'],
  ['an exponent', { amount: '1e3' }, 'not a canonical'],
  ['nothing', { amount: '0.0' }, 'not a canonical'],
  ['no amount', { amount: undefined }, 'not a canonical'],
])('an order with %s is not signed', (_case, fields, complaint) => {
  const order = { ...ORDER, ...fields } as OnrampOrder;
  expect(() => buildSignRequest(order, WALLET)).toThrow(complaint);
});

const refuses = (status: number, code?: string, extra?: object) => async () => ({
  error: { error: { code }, ...extra },
  response: { status },
});
const answers = (data: unknown) => async () => ({ data, response: { status: 200 } });
const loses = () => Promise.reject(new Error('offline'));
const OPEN = { openOrders: [{ orderId: 'old' }, 'no order'] };

const create = () => createOrder({ amountUsdc: '5', method: 'pay', idempotencyKey: 'key' });
const attach = () => attachOrder('one', 'ref', WALLET);
const cancel = () => cancelOrder('one');
const hint = () => postHint('one', { status: 'pending', observedAt: '' });

test.each([
  ['a new order', create, answers(ORDER), 'created'],
  ['an order of another road', create, answers({ ...ORDER, provider: 'crossmint' }), 'unavailable'],
  ['a question with any status', create, refuses(410, 'ONRAMP_ORDER_OPEN', OPEN), 'consent'],
  ['a deleted account', create, refuses(410), 'deleted'],
  ['deposits that catch up', create, refuses(503, 'DEPOSIT_RAIL_SYNCING'), 'syncing'],
  ['a pause', create, refuses(503), 'paused'],
  ['no answer', create, loses, 'unavailable'],
  ['no answer', attach, loses, 'transport'],
  ['a question', attach, refuses(409, 'ONRAMP_ORDER_OPEN', OPEN), 'consent'],
  ['an old wallet', attach, refuses(409, 'ONRAMP_ADDRESS_STALE'), 'addressStale'],
  ['another purchase', attach, refuses(409, 'CONFLICT'), 'conflict'],
  ['a payment', cancel, refuses(409), 'refused'],
  ['no answer', cancel, loses, 'failed'],
  ['an end', hint, refuses(409, 'ONRAMP_ORDER_CLOSED'), 'closed'],
  ['no answer', hint, loses, 'failed'],
])('%s (%o)', async (_case, ask, answer, kind) => {
  world.answer = answer;
  const outcome = await ask();
  expect(outcome.kind).toBe(kind);
  if (outcome.kind === 'consent') expect(outcome.openOrders).toEqual([{ orderId: 'old' }]);
});

test('a new order names the phone’s own wallet, and others only if there are any', async () => {
  const bodies: unknown[] = [];
  world.answer = async (_path, options) => {
    bodies.push((options as { body: unknown }).body);
    return { data: ORDER, response: { status: 200 } };
  };
  await create();
  const purchase = { amountUsdc: '5', method: 'card', idempotencyKey: 'other' } as const;
  await createOrder({ ...purchase, acknowledgeOpenOrders: ['old'] });
  const common = { amount: '5', amountUnit: 'usdc' };
  expect(bodies).toEqual([
    { ...common, paymentMethod: 'google_pay', idempotencyKey: 'key' },
    {
      ...common,
      paymentMethod: 'card',
      idempotencyKey: 'other',
      acknowledgeOpenOrders: ['old'],
    },
  ]);
});
