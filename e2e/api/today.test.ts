import { afterEach, beforeEach, expect, test } from 'vitest';
import { dailyResults } from '@/portfolio/periods/dailyResults';
import {
  parsePnlDayBoundaries,
  serializePnlDayBoundaries,
} from '@/portfolio/periods/dayBoundaries';
import { localDayStart } from '@/portfolio/periods/localDays';
import type { TodayCase } from '@/portfolio/today/createTodayJudge';
import { dayBoundary, earnedBefore } from '@/portfolio/today/dayBoundary';
import { readBasis } from '@/portfolio/today/readBasis';
import { todayLive } from '@/portfolio/today/todayLive';
import { venueToday } from '@/portfolio/today/todayProbe';
import { createUserAccount, type UserAccount } from '@/venue/createUserAccount';
import { startSandbox, type Sandbox } from '../../sandbox/start';
import { connectVenue } from '../../scripts/venueConnection';
import { TestWorld } from '../world';

const MINUTE = 60_000;
const MIDNIGHT = localDayStart(Date.now());

let now: number;
let sandbox: Sandbox;
let account: UserAccount;

beforeEach(async () => {
  now = MIDNIGHT - 60 * MINUTE;
  sandbox = await startSandbox({ isTicking: false, now: () => now });
  account = createUserAccount({ connection: connectVenue(sandbox.origin) });
});
afterEach(() => sandbox.close());

function turnTo(minutes: number) {
  now = MIDNIGHT + minutes * MINUTE;
  sandbox.tick();
}

test('what the last minutes of a day have brought is on that day, after a restart too', async () => {
  const world = new TestWorld(sandbox, 'ann@example.org');
  world.setAccount({ perp: { '': '1000' } });
  turnTo(-8); // the venue's last sample of the day
  turnTo(-6);
  world.trade('BTC', '0.01');
  world.move(world.away(10));
  turnTo(-4);
  world.trade('BTC', '-0.01');
  turnTo(1);

  const { address: wallet } = world;
  const portfolio = await account.fetchRawPortfolio(wallet);
  const { today, probe } = venueToday(portfolio, 'standard', MIDNIGHT)!;
  expect(Number(today.pnl)).toBeGreaterThan(80);

  const basis = await readBasis(account, {
    wallet,
    probe,
    history: { portfolio },
    snapshot: { positions: [] },
    holdings: [],
  } as unknown as TodayCase);
  expect(todayLive(today, { stretch: basis.takenOut }).pnl).toBeCloseTo(0);

  const boundary = dayBoundary(portfolio, probe.sampleMs, MIDNIGHT, basis)!;
  const stored = parsePnlDayBoundaries(serializePnlDayBoundaries({ [wallet]: [boundary] }));
  const options = { book: 'account', beforeMidnight: stored![wallet] } as const;
  const days = dailyResults('week', portfolio, 'standard', options);
  expect(days.map(({ pnl }) => Number(pnl))).toEqual([Number(today.pnl), 0]);
});

test('a midnight that is known stays so when the venue forgets its last sample before it', async () => {
  const world = new TestWorld(sandbox, 'bob@example.org');
  world.setAccount({ perp: { '': '1000' } });
  world.trade('BTC', '0.01');
  turnTo(-8);
  world.move(world.away(10));
  turnTo(-2);
  world.trade('BTC', '-0.01');
  turnTo(-1);

  const { address: wallet } = world;
  const judge = async () => {
    const portfolio = await account.fetchRawPortfolio(wallet);
    const { today, probe } = venueToday(portfolio, 'standard', MIDNIGHT)!;
    // Which positions were open then is not known.
    const facts = {
      wallet,
      probe,
      history: { portfolio },
      snapshot: { positions: [] },
      holdings: [],
    };
    const basis = await readBasis(account, facts as unknown as TodayCase);
    return { portfolio, today, sampleMs: probe.sampleMs, basis };
  };
  const before = await judge();
  expect(before.basis.perps.exact).toBe(true);
  const midnight = dayBoundary(before.portfolio, before.sampleMs, MIDNIGHT, before.basis)!;

  turnTo(1);
  const { portfolio, today, sampleMs, basis } = await judge();
  expect(basis.perps.exact).toBe(false);
  expect(Number(today.pnl)).toBeGreaterThan(80);
  const takenOut = earnedBefore(portfolio, sampleMs, midnight);
  expect(todayLive(today, { stretch: takenOut }).pnl).toBeCloseTo(0);
});
