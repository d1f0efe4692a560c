/*
 * Measures the venue's core alone, with no sockets or requests: subscribers are empty callbacks,
 * and time is computed from the tick number. One benchmark takes processor time for each simulated
 * second, the other compares the heap after a minute and after an hour. Each opens its own venue,
 * so neither inherits subscriptions from the other.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { createVenue, type Venue } from '../sandbox/venue/venue';
import type { Bench } from './bench';

const START = Date.UTC(2026, 0, 10, 12, 30);
const TICK_MS = 500;
const MINUTE_TICKS = 120;

const benches: Bench[] = [
  { name: 'sandbox-core-share', mark: 0.5, measure: coreShare },
  { name: 'sandbox-memory', mark: 1.5, measure: memoryGrowth },
];

export default benches;

/** Processor time for each second of a busy market: 300 coins, 20 whole books, 3 clients. */
function coreShare(): number {
  const { venue, coins } = openVenue();
  for (let client = 0; client < 3; client++) {
    const subscribe = (subscription: object) => venue.subscribe(subscription, () => {}, START);
    subscribe({ type: 'allMids' });
    for (const coin of coins) subscribe({ type: 'activeAssetCtx', coin });
    for (const coin of coins.slice(0, 20)) {
      subscribe({ type: 'l2', c: coin });
      subscribe({ type: 'bbo', coin });
      subscribe({ type: 'trades', coin });
    }
  }
  const before = process.cpuUsage();
  // 3 × 120 ticks of 500 ms are 180 simulated seconds, the same 180 that the result is divided by.
  runTicks(venue, 0, 3 * MINUTE_TICKS);
  const { user, system } = process.cpuUsage(before);
  return (user + system) / 1e6 / (3 * 60);
}

/** The heap after an hour against that after the first minute, with open trades and books. */
function memoryGrowth(): number {
  const { venue, coins } = openVenue();
  for (let trader = 0; trader < 3; trader++) {
    // Repeating one digit 40 times gives each trader a distinct address of full length.
    const address = `0x${String(trader).repeat(40)}`;
    venue.openAccount(address, 'trader', START);
    venue.subscribe({ type: 'userFills', user: address }, () => {}, START);
  }
  for (const coin of coins.slice(0, 5)) venue.subscribe({ type: 'l2', c: coin }, () => {}, START);
  runTicks(venue, 0, MINUTE_TICKS);
  const before = heapUsed();
  // Goes on at tick 120, where the first run stopped, up to 7200; the heap is compared on the same
  // venue.
  runTicks(venue, MINUTE_TICKS, 60 * MINUTE_TICKS);
  return heapUsed() / before;
}

function openVenue() {
  const builder = { address: `0x${'b'.repeat(40)}`, feeTenthsBps: 50 };
  const options = {
    seed: 1,
    network: 'testnet',
    extraMarkets: 300,
    extraDexes: 0,
    startedAt: START,
  } as const;
  const venue = createVenue({ ...options, builder });
  // Keeps the markets whose dex is the empty string; the others add nothing to the list.
  const coins = venue.markets().flatMap(({ dex, coin }) => (dex === '' ? [coin] : []));
  return { venue, coins };
}

function runTicks(venue: Venue, from: number, to: number): void {
  // `to` is left out, so adjoining ranges neither repeat nor skip a tick.
  for (let tick = from; tick < to; tick++) venue.tick(START + tick * TICK_MS);
}

function heapUsed(): number {
  // Must come before the new context, which gets `gc` only if the flag is already set.
  setFlagsFromString('--expose-gc');
  (runInNewContext('gc') as () => void)();
  return process.memoryUsage().heapUsed;
}
