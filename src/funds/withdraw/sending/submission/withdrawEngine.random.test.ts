import { expect, test, vi } from 'vitest';
import { DAY_MS } from '@/lib/durations';
import { mulberry32 } from '@/lib/mulberry32';
import { ANN, BOB, FRIEND, NO_TROUBLES, USDC, WithdrawWorld } from '../testing/withdrawWorld';
import type { WithdrawalOrder } from './withdrawDocument';

vi.mock('@/settings/posture', async (original) => ({
  ...(await original<typeof import('@/settings/posture')>()),
  assertSigningAllowed() {},
}));

const WORLDS = 3000;
const STEPS = 25;

const ORDERS: WithdrawalOrder[] = [
  { network: 'arbitrum', destination: FRIEND, amountUsdc: '40' },
  { network: 'hyperliquid', destination: FRIEND, amountUsdc: '7', feeQuotedUsdc: '0' },
  { network: 'hyperliquid', destination: FRIEND, amountUsdc: '7', usdcToken: USDC },
];

async function live(seed: number): Promise<WithdrawWorld> {
  const roll = mulberry32(seed);
  const world = new WithdrawWorld(roll);
  const pick = <T>(list: readonly T[]): T => list[Math.floor(roll() * list.length)]!;
  const sometimes = () => pick([0, 0, 0.2, 0.6]);
  world.listsNonces = roll() < 0.5;
  world.troubles = {
    lostRequest: sometimes(),
    lostAnswer: sometimes(),
    lateRequest: pick([0, 0, 0, 0.3]),
    refusal: pick([0, 0.2]),
    read: sometimes(),
    lateLedger: sometimes(),
    storage: pick([0, 0, 0.1]),
    booking: sometimes(),
  };
  /** Nonces of which the user was told that nothing was sent. */
  const unsent = new Set<number>();

  async function slide(owner: string) {
    const { engine } = world.phone;
    const sign = world.signer(owner);
    let nonce = NaN;
    const outcome = await engine
      .submitWithdrawal(pick(ORDERS), owner, (document) => {
        const { message } = document as { message: Record<string, unknown> };
        expect(nonce).toBeNaN(); // one slide, one signature
        nonce = Number(message.time ?? message.nonce);
        return roll() < 0.1 ? Promise.reject(new Error('declined')) : sign(document);
      })
      .catch(() => ({ ok: false, unconfirmed: false }) as const);
    if (!outcome.ok && !outcome.unconfirmed) unsent.add(nonce);
    if (outcome.ok && roll() < 0.8) engine.noteWithdrawalSeen();
  }

  async function check() {
    const { engine } = world.phone;
    const held = engine.getPendingWithdrawal();
    if (!held) return;
    const outcome = await engine.checkWithdrawal(held);
    const isBusy = !outcome.ok && outcome.message.includes('already being submitted');
    if (!outcome.ok && !outcome.unconfirmed && !isBusy) unsent.add(held.nonce);
    if (outcome.ok) engine.noteWithdrawalSeen();
  }

  async function background() {
    const { engine, queue, subject } = world.phone;
    if (!subject) return;
    await engine.bookPendingWithdrawal(subject);
    await queue.drainPendingWithdrawalRecords(subject);
  }

  world.signIn(ANN);
  for (let step = 0; step < STEPS; step++) {
    const { subject } = world.phone;
    const chance = roll();
    if (chance < 0.1) {
      world.restart();
      world.signIn(subject);
    } else if (chance < 0.25) world.signIn(subject ? undefined : pick([ANN, ANN, BOB]));
    else if (chance < 0.5) void background();
    else if (subject && chance < 0.65) void check();
    else if (subject) void (world.phone.engine.getPendingWithdrawal() ? check() : slide(subject));
    await world.pass(roll() * pick([10, 10, 300, 3000, 3000, 60_000, 60_000, DAY_MS]));
  }

  // All is well again. Everybody comes back once more, and opens no page of withdrawals.
  world.troubles = NO_TROUBLES;
  await world.pass(2 * DAY_MS);
  for (const owner of [ANN, BOB]) {
    world.restart();
    world.signIn(owner);
    void background();
    await world.pass(60_000);
    void background();
    await world.pass(60_000);
  }
  const nonces = world.executed.map(({ nonce }) => nonce);
  expect(nonces.filter((nonce) => unsent.has(nonce))).toEqual([]);
  expect(world.booked).toEqual(new Map(world.executed.map(({ nonce, owner }) => [nonce, owner])));

  // Nobody is locked out for ever: the next withdrawal leaves.
  await world.pass(2 * DAY_MS);
  for (const owner of [ANN, BOB]) {
    world.signIn(owner);
    await world.over(world.phone.engine.hydratePendingWithdrawal(owner));
    await world.over(check());
    const sent = world.phone.engine.submitWithdrawal(ORDERS[0]!, owner, world.signer(owner));
    expect(await world.over(sent)).toEqual({ ok: true });
  }
  return world;
}

test('whatever breaks, money leaves once, is booked, and is never called unsent', async () => {
  for (const method of ['warn', 'error'] as const) vi.spyOn(console, method).mockReturnValue();
  let executed = 0;
  for (let seed = 1; seed <= WORLDS; seed++) {
    const world = await live(seed).catch((error: Error) => {
      error.message = `world ${seed}: ${error.message}`;
      throw error;
    });
    executed += world.executed.length;
  }
  expect(executed).toBeGreaterThan(WORLDS);
}, 120_000);
