import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { NOON, pass, stopClock } from '../testing/fakeTime';
import {
  createRequestBudget,
  VENUE_IP_WEIGHT_PER_MINUTE,
  type Bill,
  type BudgetedRead,
} from './requestBudget';
import { venueInfoWeight } from './requestWeight';
import { sureTime } from './time';

/** Reads with one answer to give, and a note of when each was sent. */
function setUp() {
  const budget = createRequestBudget(sureTime);
  const sent: { name: string; at: number }[] = [];
  const open: Record<string, (response: Response | Error) => void> = {};
  const bills: Record<string, Bill> = {};

  /** Fails with the reason of the hold, so that a table can name it. */
  function read(name: string, options: Partial<BudgetedRead> = {}) {
    const whole: BudgetedRead = {
      key: name,
      weight: 2,
      priority: 'deferrable',
      poll: false,
      signal: undefined,
      notBefore: 0,
      maxWaitMs: Infinity,
      ...options,
    };
    const outcome = budget.venueRequest(whole, (signal, bill) => {
      sent.push({ name, at: Date.now() - NOON });
      bills[name] = bill;
      return new Promise((resolve, reject) => {
        signal?.addEventListener('abort', () => reject(new Error('aborted on the way')));
        open[name] = (answer) => (answer instanceof Error ? reject(answer) : resolve(answer));
      });
    });
    return outcome.then(
      (response) => response.text(),
      (error: { reason?: string; name: string; retryAt?: number | null }) =>
        error.reason ? `${error.reason} until ${until(error.retryAt)}` : error.name,
    );
  }
  const until = (at?: number | null) => (at ? at - NOON : at);
  const answer = async (name: string, status = 200, headers = {}) => {
    open[name]!(new Response(`${status} for ${name}`, { status, headers }));
    await pass(0);
  };
  return { budget, read, answer, sent, open, bills, names: () => sent.map(({ name }) => name) };
}

stopClock();

describe('below the venue’s limit', () => {
  test('reads that can wait leave room for those that cannot', async () => {
    const { read, sent } = setUp();
    void read('heavy', { weight: 450, priority: 'immediate' });
    await pass(1000);
    void read('can wait', { weight: 120 });
    void read('needed now', { weight: 120, priority: 'essential' });
    expect(await read('poll', { weight: 120, poll: true })).toBe('softLine until 60000');
    expect(await read('heavy poll', { weight: 400, poll: true, priority: 'essential' })).toBe(
      'ceiling until 60000',
    );
    await pass(60_000);
    expect(sent).toEqual([
      { name: 'heavy', at: 0 },
      { name: 'needed now', at: 1000 },
      { name: 'can wait', at: 60_000 },
    ]);
  });

  test('a chart that waits for room keeps no balances waiting', async () => {
    const { read, names } = setUp();
    void read('full', { weight: 690, priority: 'immediate' });
    void read('chart', { weight: 24, priority: 'essential' });
    void read('balances', { priority: 'essential', poll: true });
    expect(names()).toEqual(['full', 'balances']);
  });

  test('lists read for an exit take no room from charts and balances, before a restart', async () => {
    const { budget, read, names } = setUp();
    const now = { priority: 'essential', poll: true } as const;
    void read('screen', { weight: 600, priority: 'immediate' });
    void read('lists', { ...now, weight: 320, forExits: true });
    void read('chart', { ...now, weight: 80 });
    expect(await read('one more chart', { ...now, weight: 24 })).toMatch(/^ceiling/);
    void read('balances', { ...now, weight: 2 });
    void read('more lists', { ...now, weight: 60, forExits: true });
    expect(names()).toEqual(['screen', 'lists', 'chart', 'balances', 'more lists']);

    const restarted = setUp();
    restarted.budget.noteSpentBefore(budget.venueLedger());
    expect(await restarted.read('chart', { ...now, weight: 24 })).toMatch(/^ceiling/);
  });

  test('a list that is known to be short needs no room for a long one', async () => {
    const { read, names, budget } = setUp();
    void read('screen', { weight: 600, priority: 'immediate' });
    void read('short list', { weight: 120, expectedWeight: 36, priority: 'essential' });
    void read('any list', { weight: 120, priority: 'essential' });
    expect(names()).toEqual(['screen', 'short list']);
    expect(budget.venueLedgerWeight()).toBe(720);
  });

  test('one request serves all who wait for the same', async () => {
    const { read, answer, names } = setUp();
    void read('full', { weight: 500 });
    const first = read('one', { key: 'same' });
    const second = read('two', { key: 'same' });
    await pass(60_000);
    await answer('one');
    expect(await Promise.all([first, second])).toEqual(['200 for one', '200 for one']);
    expect(names()).toEqual(['full', 'one']);
  });

  test('a queued read that is needed now goes at once', async () => {
    const { read, names } = setUp();
    void read('full', { weight: 500 });
    void read('slow', { key: 'same', notBefore: NOON + 90_000 });
    void read('urgent', { key: 'same', priority: 'essential' });
    await pass(0);
    expect(names()).toEqual(['full', 'slow']);
  });

  test('a read that waited too long fails, one that everybody left is not sent', async () => {
    const { read, names } = setUp();
    void read('full', { weight: 500 });
    const late = read('late', { maxWaitMs: 2000 });
    const leave = new AbortController();
    const left = read('left', { signal: leave.signal });
    leave.abort();
    await pass(2000);
    expect(await Promise.all([late, left])).toEqual(['expired until null', 'AbortError']);
    await pass(60_000);
    expect(names()).toEqual(['full']);
  });

  test('what turned out lighter makes room at once', async () => {
    const { budget, read, bills, names } = setUp();
    void read('fills', { weight: 500 });
    void read('next');
    bills.fills!.lower(22);
    expect(names()).toEqual(['fills', 'next']);
    bills.fills!.lower(499);
    expect(budget.venueLedgerWeight()).toBe(24);
  });
});

test('nothing waits for minutes because the phone’s clock was set back', async () => {
  const setBack = () => vi.setSystemTime(Date.now() - 600_000);
  const full = setUp();
  void full.read('full', { weight: 750, priority: 'immediate' });
  void full.read('waits', { priority: 'essential' });
  setBack();
  await pass(120_000);
  expect(full.names()).toEqual(['full', 'waits']);

  const out = setUp();
  for (const name of ['a', 'b', 'c']) {
    void out.read(name);
    await out.answer(name, 502);
  }
  setBack();
  expect(await out.read('balances', { poll: true })).toMatch(/^outage/);
  await pass(15_000);
  void out.read('balances', { poll: true });
  expect(out.names().at(-1)).toBe('balances');

  const refused = setUp();
  void refused.read('refused', { priority: 'immediate' });
  await refused.answer('refused', 429);
  setBack();
  expect(refused.budget.venueBackoffUntil()).toBe(Date.now() + 10_000);
});

test('whatever live reads have spent, all positions and orders of ten dexes can be ended', async () => {
  const { budget, read } = setUp();
  const live = { priority: 'essential', poll: true, weight: 20 } as const;
  for (let reads = 0; reads < 100; reads += 1) void read(`${reads}`, live);
  expect(budget.venueLedgerWeight()).toBe(680);
  // A chart leaves room for balances and prices.
  for (let reads = 0; reads < 100; reads += 1) void read(`light ${reads}`, { ...live, weight: 2 });
  const weightOf = (type: string) => venueInfoWeight({ type }, NOON);
  const closeAll = 10 * weightOf('clearinghouseState');
  const cancelAll = 10 * weightOf('frontendOpenOrders');
  const order = weightOf('userAbstraction') + weightOf('clearinghouseState');
  expect(budget.venueLedgerWeight()).toBeGreaterThan(700);
  expect(budget.venueLedgerWeight() + closeAll + 2 * cancelAll + order).toBeLessThanOrEqual(
    VENUE_IP_WEIGHT_PER_MINUTE,
  );
});

describe('after a 429', () => {
  test.each([
    [1, {}, 10_000],
    [2, {}, 20_000],
    [3, {}, 40_000],
    [5, {}, 60_000],
    [1, { 'Retry-After': '30' }, 30_000],
    [1, { 'Retry-After': '600' }, 60_000],
    [2, { 'Retry-After': '1' }, 20_000],
  ])(
    'number %i of the probes, with %j, makes it quiet for %i ms',
    async (times, headers, pauseMs) => {
      const { budget, read, answer } = setUp();
      for (let time = 1; time <= times; time += 1) {
        void read(`${time}`);
        await pass(60_000);
        await answer(`${time}`, 429, headers);
      }
      expect(budget.venueBackoffUntil()).toBe(Date.now() + pauseMs);
    },
  );

  test('taps during the pause make it no longer than the venue asks', async () => {
    const { budget, read, answer, names } = setUp();
    const tap = async (name: string, retryAfter: number) => {
      void read(name, { priority: 'immediate' });
      await pass(1);
      await answer(name, 429, { 'Retry-After': String(retryAfter) });
    };
    await tap('first', 40);
    for (const second of [10, 20, 30]) {
      await pass(10_000 - 1);
      await tap(`after ${second}`, 40 - second);
    }
    expect(budget.venueBackoffUntil()).toBeLessThanOrEqual(NOON + 40_001);
    void read('probe');
    await pass(10_000);
    expect(names().at(-1)).toBe('probe');
    // After the pause only the probe tells how long the next one is.
    await tap('beside the probe', 1);
    expect(budget.venueBudgetSnapshot()).toMatchObject({ level: 1 });
  });

  test('reads wait or fail with the time of the next try; then one asks for all', async () => {
    const { budget, read, answer, names, sent } = setUp();
    const levels: number[] = [];
    budget.subscribeVenueBudget(() => levels.push(budget.venueBudgetSnapshot().level));
    void read('refused');
    await answer('refused', 429);
    expect(await read('now', { priority: 'essential' })).toBe('backoff until 10000');
    expect(await read('poll', { poll: true })).toBe('backoff until 10000');
    for (const name of ['probe', 'second', 'third']) void read(name);
    await pass(9999);
    expect(names()).toEqual(['refused']);

    await pass(5000);
    expect(names()).toEqual(['refused', 'probe']);
    expect(await read('poll', { poll: true })).toBe('probe until null');
    await answer('probe');
    await pass(1000);
    const [, , second, third] = sent;
    expect(third!.at - second!.at).toBe(250);
    expect(levels).toEqual([1, 0]);
  });

  test('answers to reads from before it change nothing', async () => {
    const { budget, read, answer } = setUp();
    void read('old');
    void read('older');
    void read('refused');
    await pass(10);
    await answer('refused', 429);
    await answer('old', 429);
    await answer('older', 200);
    expect(budget.venueBudgetSnapshot()).toMatchObject({ level: 1, backoffUntil: NOON + 10_010 });
  });
});

describe('while the venue cannot be reached', () => {
  beforeEach(() => void vi.spyOn(Math, 'random').mockReturnValue(0));
  afterEach(() => void vi.restoreAllMocks());

  const poll = { priority: 'essential', poll: true } as const;
  const noNetwork = () => new TypeError('Failed to fetch');

  /** Three reads that only a gateway answered. */
  async function setUpOutage() {
    const desk = setUp();
    const back = vi.fn();
    desk.budget.onVenueBack(back);
    for (const name of ['a', 'b', 'c']) {
      void desk.read(name);
      await desk.answer(name, 502);
    }
    return { ...desk, back };
  }

  test('one read at a time looks, a cheap one first; its answer is told to all', async () => {
    const { read, answer, sent, names, back } = await setUpOutage();
    expect(await read('balances', poll)).toBe('outage until 2000');
    expect(await read('orders', { ...poll, weight: 20 })).toBe('outage until 6000');
    const waiting = read('can wait');
    void read('exit', { priority: 'immediate' });
    expect(names().at(-1)).toBe('exit');
    await pass(2000);
    expect(sent.at(-1)).toEqual({ name: 'can wait', at: 2000 });
    expect(await read('balances', poll)).toBe('outage until 2000');
    expect(back).not.toHaveBeenCalled();
    await answer('can wait');
    expect(await waiting).toBe('200 for can wait');
    expect(back).toHaveBeenCalledTimes(1);
    void read('balances', poll);
    expect(names().at(-1)).toBe('balances');
  });

  test('it is looked for less and less often, and at once after a tap', async () => {
    const { read, answer, open, budget } = await setUpOutage();
    const pauseAfter = async (name: string, fail: () => Promise<void> | void) => {
      void read(name, poll);
      await fail();
      await pass(0);
      const held = await read('held', poll);
      return Number(held.split(' ').at(-1)) - (Date.now() - NOON);
    };
    const refused = (name: string) => () => answer(name, 504);
    await pass(100_000);
    expect(await pauseAfter('after 100 s', refused('after 100 s'))).toBe(5000);
    budget.lookNow();
    expect(await pauseAfter('tap', refused('tap'))).toBe(5000);
    await pass(600_000);
    expect(await pauseAfter('after 700 s', refused('after 700 s'))).toBe(15_000);
    await pass(15_000);
    expect(await pauseAfter('offline', () => open.offline!(noNetwork()))).toBe(2000);
  });

  test.each([
    ['one dex that fails again and again', ['x', 'x', 'x', 'x'], [502, 502, 502, 502]],
    ['an answer between the failures', ['a', 'b', 'c', 'd'], [502, 502, 200, 502]],
    ['a refusal by the venue itself', ['a', 'b', 'c'], [500, 400, 422]],
  ])('%s is no outage', async (_, keys, statuses) => {
    const { read, answer, names } = setUp();
    for (const [index, key] of keys.entries()) {
      void read(key, poll);
      await answer(key, statuses[index]);
    }
    void read('next', poll);
    expect(names().at(-1)).toBe('next');
  });
});
