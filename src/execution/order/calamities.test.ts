import { expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { clearAllPendingIntents } from '../intents/pendingIntents';
import { VenueTimeoutError } from '../posting/venueErrors';
import { orderWorld, type Strike } from '../testing/orderWorld';

vi.mock('../margin/ensureMarginFor', () => ({ ensureMarginFor: async () => {} }));
vi.spyOn(console, 'warn').mockImplementation(() => {});

const LOST = new VenueTimeoutError();

/** The venue says nothing, whether or not it has carried out the order. */
const silence =
  (isCarriedOut: boolean): Strike =>
  async (call, name) => {
    if (name === 'post' && isCarriedOut) await call();
    if (name === 'post' || name === 'ask') throw LOST;
    return call();
  };

const EARLIER = {
  'nothing is open': null,
  'an order was lost': silence(false),
  'an answer was lost': silence(true),
};

type Calamity = 'fails' | 'dies' | 'loses its user' | 'loses sight of the wallet';

interface Moment {
  step: number;
  /** The step has had its effect by then. */
  isLate: boolean;
  earlier: keyof typeof EARLIER;
}

/*
 * An order waits for a dozen calls on its way, and something may happen at each of them. No order
 * may go out over one that its user has not heard of, each is booked in the end, and nothing stays
 * in the way of the next.
 */
test.each<Calamity>(['fails', 'dies', 'loses its user', 'loses sight of the wallet'])(
  'an app that %s at any step forgets no order and places none too many',
  async (calamity) => {
    for (const earlier of Object.keys(EARLIER) as Moment['earlier'][]) {
      for (const isLate of [false, true]) {
        let step = 0;
        while (await happensAt({ step, isLate, earlier }, calamity)) step += 1;
        expect(step).toBeGreaterThan(2);
      }
    }
  },
);

/** False when the way of the order has no such step. */
async function happensAt(moment: Moment, calamity: Calamity): Promise<boolean> {
  const where = JSON.stringify(moment);
  const world = orderWorld();
  let heardOf = 0;
  const tap = async (strike?: Strike) => {
    const before = world.placed.length;
    const { cloid, failure } = await world.tap(strike);
    if (world.placed.includes(cloid)) expect(heardOf, where).toBe(before);
    // A `UserError` says what became of the order before.
    if (!isDead && (!failure || failure === 'UserError')) heardOf = world.placed.length;
    return !failure;
  };
  const restart = async () => {
    isDead = false;
    await world.restart();
    if (world.recordsLeft().length === 0) heardOf = world.placed.length;
  };

  let steps = 0;
  let isDead = false;
  const strike: Strike = async (call) => {
    if (isDead) throw LOST;
    if (steps++ !== moment.step) return call();
    const answer = moment.isLate ? await call() : null;
    isDead = calamity === 'dies';
    if (isDead || calamity === 'fails') throw LOST;
    world.live.current = {};
    if (calamity === 'loses its user') {
      advanceIntentSession();
      clearAllPendingIntents();
    }
    return moment.isLate ? answer : call();
  };

  await restart();
  const ann = world.live.current;
  const silent = EARLIER[moment.earlier];
  if (silent) await tap(silent);
  await tap(strike);
  if (calamity === 'dies' || calamity === 'loses its user') await restart();
  world.live.current = ann;
  for (let taps = 1; !(await tap()); taps++) expect(taps, where).toBeLessThan(3);

  await restart();
  expect([...world.booked].sort(), where).toEqual([...world.placed].sort());
  expect(world.recordsLeft(), where).toEqual([]);
  return steps > moment.step;
}
