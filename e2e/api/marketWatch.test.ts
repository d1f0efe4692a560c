import { afterEach, beforeEach, expect, test } from 'vitest';
import { createSteppedTime, type SteppedTime } from '@/venue/testing/steppedTime';
import { startSandbox, type Sandbox } from '../../sandbox/start';
import { watchMarkets, type MarketWatch } from '../../scripts/marketWatch';

const STEP_MS = 100;
const PATIENCE_MS = 120_000;

/** The app's live objects and the venue run by one clock, which moves while something is awaited. */
let time: SteppedTime;
let sandbox: Sandbox;
let watch: MarketWatch;

beforeEach(async () => {
  time = createSteppedTime(Date.now());
  sandbox = await startSandbox({ isTicking: false, now: time.now });
  time.interval(sandbox.tick, 500);
});
afterEach(async () => {
  watch.end();
  await sandbox.close();
});

/**
 * Steps the clock until the check holds. Between two steps the sandbox answers a question, and all
 * that it sent before has arrived by then: on a slow machine the clock is slow too.
 */
async function until(check: () => void) {
  const end = time.now() + PATIENCE_MS;
  for (;;) {
    time.advance(STEP_MS);
    await control('clock', {});
    try {
      return check();
    } catch (error) {
      if (time.now() > end) throw error;
    }
  }
}

const control = (path: string, body: object) =>
  fetch(`${sandbox.controlOrigin}/control/${path}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });

/** How far apart the prices that one coin is shown with are, as a share of its mark. */
function spread({
  mark = NaN,
  mid,
  bid,
  ask,
  trade,
  candle,
}: ReturnType<MarketWatch['figures']>[0]) {
  const prices = [mid, bid, ask, trade, candle?.close].map((price = NaN) => price);
  return Math.max(...prices.map((price) => Math.abs(price / mark - 1)));
}

test('all figures of a market agree, also after its price has jumped', async () => {
  watch = watchMarkets(sandbox.origin, ['BTC', 'xyz:TSLA', '@107'], time);
  await until(() =>
    watch.figures().forEach((figures) => expect(spread(figures)).toBeLessThan(0.01)),
  );

  await control('market', { coin: 'BTC', mid: '50000' });
  await until(() => {
    const [btc] = watch.figures();
    expect(btc!.mark! / 50_000).toBeCloseTo(1, 2);
    expect(spread(btc!)).toBeLessThan(0.01);
  });
});

test('while the venue asks for patience the streams go on, and no read is sent', async () => {
  watch = watchMarkets(sandbox.origin, ['BTC'], time);
  await until(() => expect(spread(watch.figures()[0]!)).toBeLessThan(0.01));
  await control('fault', {
    on: 'venue',
    match: 'allMids',
    execute: false,
    reply: { status: 429, headers: { 'Retry-After': '12' } },
  });
  // No stream brings the prices of this dex, so they are read.
  watch.market.allMids.follow(['gone']);
  await until(() => expect(watch.news().join()).toContain('reads are held for 12 s'));

  await until(() => expect(watch.market.connection.readsInFlight()).toBe(0));
  const heldUntil = watch.market.connection.venueBackoffUntil();
  const reads = () => sandbox.world.log.since(0).filter(({ path }) => path === '/info').length;
  const before = reads();
  await control('market', { coin: 'BTC', mid: '50000' });
  await until(() => expect(watch.figures()[0]!.mid! / 50_000).toBeCloseTo(1, 2));
  await until(() => expect(time.now()).toBeGreaterThan(heldUntil - 1000));
  expect(reads()).toBe(before);
});

test('a connection that ends or dies is replaced, and its prices move again', async () => {
  watch = watchMarkets(sandbox.origin, ['BTC'], time);
  const isOpen = () => watch.market.connection.lanes().get('main')!.debugState().open;
  for (const reply of ['close', 'hang']) {
    await until(() => expect(isOpen()).toBe(true));
    await control('fault', { on: 'stream', reply });
    await until(() => expect(isOpen()).toBe(false));
  }
  const price = () => watch.figures()[0]!.mark;
  await until(() => expect(isOpen()).toBe(true));
  const last = price();
  await until(() => expect(price()).not.toBe(last));
});
