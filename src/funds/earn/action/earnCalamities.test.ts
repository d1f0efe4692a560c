import { beforeEach, expect, test, vi } from 'vitest';
import { mulberry32 } from '@/lib/mulberry32';
import { earnWorld, LOST, type Misfortune, type Passage, type Strike } from '../testing/earnWorld';

vi.mock('@/venue/userAccount', { spy: true });
vi.mock('@/portfolio/balances/invalidateBalances', () => ({
  invalidateBalances: vi.fn(),
  lastBalanceSweepAt: () => 0,
}));
vi.mock('@/settings/posture', async (original) => ({
  ...(await original<object>()),
  assertSigningAllowed: () => {},
}));

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

const RUNS = 2000;
const PASSAGES: Passage[] = ['answered', 'refused', 'lost', 'answer lost', 20_000, 60_000, 95_000];
const NOTHING_SENT = /nothing (new )?was (sent|submitted|traded)/i;
const MAY_HAVE = /may or may not have applied|may still go through/;

/*
 * Some taps in a row, each of which may meet a lost request or answer, a failing call, the end of the
 * app or a sign-out at any step. What the user reads has to be true at the end of the day.
 */
test('whatever happens on the way, nothing is sent twice and nobody is told wrong', async () => {
  for (let seed = 1; seed <= RUNS; seed += 1) await liveThrough(seed);
}, 300_000);

async function liveThrough(seed: number) {
  const next = mulberry32(seed);
  const pick = <T>(all: readonly T[]): T => all[Math.floor(next() * all.length)]!;
  const world = earnWorld({
    mode: pick(['standard', 'standard', 'unified']),
    ledgerLagMs: pick([0, 0, 6000, 12_000]),
    spotLagMs: pick([0, 0, 2000]),
    deviceAheadMs: pick([0, 0, 240_000, -240_000]),
  });
  const all = world.money.perps + world.money.spot;
  const told: { text: string; from: number; to: number }[] = [];

  for (let taps = 0; taps < 4; taps += 1) {
    const from = world.sent.length;
    const befalls: Misfortune = { transfer: pick(PASSAGES), lending: pick(PASSAGES) };
    const event = pick(['nothing', 'nothing', 'fails', 'dies', 'signs out'] as const);
    if (event !== 'nothing')
      befalls.strike = strikeAt(Math.floor(next() * 20), event, next() < 0.5);
    const where = `seed ${seed}, tap ${taps}: ${JSON.stringify(befalls)} ${event}`;

    const op = pick(['subscribe', 'subscribe', 'redeem'] as const);
    const request = { op, amountUsdc: pick([10, 10, 25.5]), all: op === 'redeem' && next() < 0.5 };
    const wereLive = () => world.sent.slice(0, from).some(({ isLive }) => isLive);
    const liveBefore = wereLive();
    const text = await world.tap(request, befalls);
    const sent = world.sent.slice(from);
    told.push({ text: `${where}: ${text}`, from, to: world.sent.length });

    for (const type of ['borrowLend', 'usdClassTransfer']) {
      expect(sent.filter((request) => request.type === type).length, where).toBeLessThan(2);
    }
    if (sent.length > 0) {
      expect(text, where).not.toMatch(NOTHING_SENT);
      // Nothing goes out over a request that may still be carried out.
      expect(liveBefore && wereLive(), where).toBe(false);
    }
    expect(world.strays, where).toEqual([]);
    if (text === 'done') expect(sent.at(-1)?.isDone, where).toBe(true);

    await world.later(0);
    if (world.isDead()) {
      // By the next tap after a start the ledger has caught up.
      await world.later(12_000);
      world.restart();
    } else if (event === 'signs out') world.signIn();
    await world.later(pick([0, 3000, 60_000, 150_000]));
  }

  await world.later(600_000);
  const { perps, spot, earn } = world.money;
  expect(perps + spot + earn, `seed ${seed}`).toBe(all);
  for (const { text, from, to } of told) {
    if (/: (done|died)$/.test(text) || MAY_HAVE.test(text)) continue;
    const lending = world.sent.slice(from, to).find(({ type }) => type === 'borrowLend');
    expect(lending?.isDone ?? false, text).toBe(false);
  }
  let last = '';
  for (
    let taps = 1;
    (last = await world.tap({ op: 'subscribe', amountUsdc: 12.5 })) !== 'done';
    taps++
  ) {
    expect(taps, `seed ${seed}: ${last}`).toBeLessThan(3);
    await world.later(10_000);
  }
  // What has to return to Perps is left to the sweep, which this world has none of.
  const inDoubt = [...world.device.keys()].filter((key) => key.includes('pending'));
  expect(inDoubt, `seed ${seed}`).toEqual([]);

  function strikeAt(
    moment: number,
    event: 'fails' | 'dies' | 'signs out',
    isLate: boolean,
  ): Strike {
    let step = 0;
    return async (call, name) => {
      if (name === 'wait' && event === 'fails') return call();
      if (step++ !== moment) return call();
      const answer = isLate ? await call() : null;
      if (event === 'fails') throw name === 'post' ? LOST : new Error('Something broke.');
      if (event === 'dies') world.die();
      else world.signOut();
      return isLate ? answer : call();
    };
  }
}
