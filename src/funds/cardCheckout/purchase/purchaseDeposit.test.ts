import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createPurchaseDeposit, type DepositPhase } from './purchaseDeposit';

type ArrivalState = 'wallet' | 'sweeping' | 'credited' | 'unread';

const world = vi.hoisted(() => ({
  arrival: 'wallet' as string,
  permit: true,
  /** What a signed permit is told: taken, refused, or nothing. */
  submit: (): Promise<boolean> => Promise.resolve(true),
  isCredited: false,
  signatures: 0,
}));

vi.mock('@/funds/deposit/arrivals/fetchDeposits', () => ({
  async fetchDepositArrivals() {
    if (world.arrival === 'unread') throw new Error('offline');
    const isWaiting = world.arrival === 'wallet';
    const state = isWaiting ? 'detected' : world.arrival;
    return [{ onrampOrderId: 'one', state, awaitingSignature: isWaiting, awaitingMin: false }];
  },
}));
vi.mock('@/funds/deposit/cash/cashDeposit', () => ({
  DEPOSIT_CREDIT_POLL_DELAYS_MS: [1000, 1000],
  prepareDeposit: async () => (world.permit ? { depositId: 'd', typedData: {} } : null),
  pollDepositCredited: async () => world.isCredited,
}));
vi.mock('@/funds/deposit/permits/submitDeposit', () => ({ submitDeposit: () => world.submit() }));
vi.mock('@/signing/documents/depositPermit', () => ({
  validatePermitTypedData: (document: object) => document,
}));

const signer = {
  walletAddress: '0x1',
  async signTypedData() {
    world.signatures++;
    return { r: '0x1', s: '0x1', v: 27 } as never;
  },
};

beforeEach(() => {
  vi.useFakeTimers();
  Object.assign(world, { arrival: 'wallet', permit: true, isCredited: false, signatures: 0 });
  world.submit = async () => true;
});
afterEach(() => vi.useRealTimers());

async function tap(deposit = createPurchaseDeposit({ orderId: 'one', amountUsd: 60 })) {
  const steps: DepositPhase[] = [];
  const outcome = deposit(signer, (step) => steps.push(step));
  await vi.advanceTimersByTimeAsync(5000);
  return { outcome: await outcome, steps };
}

test('one tap signs the deposit and waits until it is credited', async () => {
  world.isCredited = true;
  expect(await tap()).toEqual({
    outcome: 'credited',
    steps: ['preparing', 'signing', 'submitting', 'pending'],
  });
});

test.each<[ArrivalState, string]>([
  ['credited', 'credited'],
  ['sweeping', 'waiting'],
])('what the app has signed by itself and is %s is not signed again', async (arrival, outcome) => {
  world.arrival = arrival;
  expect((await tap()).outcome).toBe(outcome);
  expect(world.signatures).toBe(0);
});

test('a permit that was refused because the app was faster is no failure', async () => {
  world.submit = async () => {
    world.arrival = 'credited';
    return false;
  };
  expect((await tap()).outcome).toBe('credited');
});

test('what was handed over is only asked about, also when the answer was lost', async () => {
  world.submit = () => {
    world.arrival = 'sweeping';
    return Promise.reject(new Error('offline'));
  };
  const deposit = createPurchaseDeposit({ orderId: 'one', amountUsd: 60 });
  expect((await tap(deposit)).outcome).toBe('waiting');
  world.arrival = 'unread';
  expect((await tap(deposit)).outcome).toBe('waiting');
  world.arrival = 'credited';
  expect((await tap(deposit)).outcome).toBe('credited');
  expect(world.signatures).toBe(1);
});

test('a deposit that the backend gave up can be signed anew', async () => {
  const deposit = createPurchaseDeposit({ orderId: 'one', amountUsd: 60 });
  expect((await tap(deposit)).outcome).toBe('failed');
  world.isCredited = true;
  expect((await tap(deposit)).outcome).toBe('credited');
  expect(world.signatures).toBe(2);
});

test('without a permit and with the money still in the wallet, it did not go through', async () => {
  world.permit = false;
  expect((await tap()).outcome).toBe('failed');
});
