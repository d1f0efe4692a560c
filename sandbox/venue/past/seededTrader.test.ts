/*
 * Checks that the history of a seeded trader adds up and can be repeated. The desk's clock is set
 * and ticked before the trader signs in, and the account is then read back through the venue's
 * queries. One test rebuilds the balance from ledger, fills and funding and looks for the events
 * of the last month; the other compares whole histories as text, with times counted from the
 * start.
 */
import type { LedgerDelta } from '@contract/venue';
import { expect, test } from 'vitest';
import { openDesk, START } from '../testDesk';

const HOUR_MS = 3_600_000;
const MONTH_AGO = START - 30 * 24 * HOUR_MS;

function openPast({ seed = 1, startedAt = START, signsInAfter = 0 } = {}) {
  const { openTrader, read, venue, clock } = openDesk({ seed, startedAt });
  clock.now = startedAt + signsInAfter;
  venue.tick(clock.now);
  const { address: user } = openTrader('trader', 'trader');
  const funding = [];
  // Funding is read in pages, and one of fewer than 500 rows is the last. The loop goes on only
  // after a full page, so rows.at(-1) exists.
  for (let startTime = 0, rows; ; startTime = rows.at(-1)!.time + 1) {
    rows = read('userFunding', { user, startTime });
    funding.push(...rows);
    if (rows.length < 500) break;
  }
  const ledger = read('userNonFundingLedgerUpdates', { user, startTime: 0 });
  return { read, venue, user, fills: read('userFills', { user }), funding, ledger };
}

/** What a row did to the main lane. */
function received(delta: LedgerDelta): number {
  switch (delta.type) {
    case 'deposit':
      return Number(delta.usdc);
    case 'withdraw':
      return -Number(delta.usdc) - Number(delta.fee);
    case 'accountClassTransfer':
      return delta.toPerp ? Number(delta.usdc) : -Number(delta.usdc);
    case 'internalTransfer':
      return -Number(delta.usdc) - Number(delta.fee);
    case 'send':
    case 'accountActivationGas':
      return -Number(delta.amount);
    default:
      return 0;
  }
}

test.each([1, 2, 3, 4, 5])(
  'with seed %i there are 10,000 USDC, and all of the last month',
  (seed) => {
    const { read, user, fills, funding, ledger } = openPast({ seed });
    const { marginSummary, assetPositions } = read('clearinghouseState', { user });
    // A precision of -1 allows a difference of less than 5 USDC, which leaves room for the gains
    // and losses of the trades still open.
    expect(Number(marginSummary.accountValue)).toBeCloseTo(10_000, -1);
    expect(assetPositions.map(({ position }) => [position.coin, position.leverage.type])).toEqual([
      ['BTC', 'cross'],
      ['ETH', 'cross'],
      ['SOL', 'isolated'],
    ]);
    expect(read('frontendOpenOrders', { user }).length).toBeGreaterThan(1);

    // Buy and Sell are the dirs of spot fills, which are not settled in the main lane.
    const traded = fills
      .filter(({ dir }) => !/^(Buy|Sell)$/.test(dir))
      .reduce((sum, fill) => sum + Number(fill.closedPnl) - Number(fill.fee), 0);
    const paid = funding.reduce((sum, { delta }) => sum + Number(delta.usdc), 0);
    const moved = ledger.reduce((sum, { delta }) => sum + received(delta), 0);
    expect(moved + traded + paid).toBeCloseTo(10_000, 3);
    // The oldest fill comes last. Day 0 has no trade if its opening hour is 0, but day 1 opens one
    // by hour 9, which is still early enough.
    expect(fills.at(-1)!.time).toBeLessThan(START - 88 * 24 * HOUR_MS);

    const lately = <Row extends { time: number }>(rows: Row[]) =>
      rows.filter(({ time }) => time > MONTH_AGO);
    expect(new Set(lately(ledger).map(({ delta }) => delta.type))).toEqual(
      new Set([
        'deposit',
        'withdraw',
        'accountClassTransfer',
        'internalTransfer',
        'send',
        'accountActivationGas',
        'borrowLend',
        'liquidation',
      ]),
    );
    const ended = read('historicalOrders', { user }).flatMap((row) =>
      row.statusTimestamp > MONTH_AGO ? row.status : [],
    );
    // In turn: the SOL order taken back, the ETH order too large for its margin, and the stop that
    // fired.
    expect(ended).toEqual(expect.arrayContaining(['canceled', 'perpMarginRejected', 'triggered']));
    expect(lately(fills).some(({ liquidation }) => liquidation)).toBe(true);
  },
);

test('is the same past whenever the day and the sign-in begin', () => {
  const told = (options: Parameters<typeof openPast>[0]) => {
    const { fills, funding, ledger } = openPast(options);
    const { startedAt = START } = options ?? {};
    // Funding is compared without its times: it is paid for full hours of the clock, whose
    // distance from startedAt changes when the start moves.
    return JSON.stringify([
      fills.map(({ coin, px, sz, closedPnl, time }) => [coin, px, sz, closedPnl, time - startedAt]),
      funding.map(({ delta }) => delta),
      ledger.map(({ delta, time }) => [
        delta.type,
        'usdc' in delta && delta.usdc,
        time - startedAt,
      ]),
    ]);
  };
  const past = told({});
  // Signing in 40 seconds after the start still rounds down to day 0, so the past ends at the same
  // point.
  expect(told({ startedAt: START + 1_234_567, signsInAfter: 40_000 })).toBe(past);
  expect(told({ seed: 2 })).not.toBe(past);
});
