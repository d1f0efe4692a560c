/*
 * Checks how readers of a user's account share their reads, time them and put the answers
 * together, on a fake venue with a stopped clock. `setUp` opens the venue, follows one reader and
 * hands back what the tests steer by: `answers`, whose entries may be replaced midway, `say` for
 * pushed messages, and counts of requests by type. Time is moved on with `pass`, so the counts are
 * exact and rest on the periods and retry waits of the account's feeds: whoever changes those must
 * work out the numbers here anew.
 */
import { describe, expect, test } from 'vitest';
import {
  QUIET_ACCOUNT,
  sentBalance,
  sentClearinghouse,
  sentPosition,
  SENT_PORTFOLIO,
} from '../testing/accountAnswers';
import { failing, lateAnswer, openFakeAccount } from '../testing/fakeAccount';
import { NOON, pass, stopClock } from '../testing/fakeTime';
import { unifiedLaneKey } from './accountReaders';

const USER = '0xAbC';
const PERIOD_MS = 10_000;

stopClock();

function setUp(changes: Record<string, unknown> = {}, dexes = ['xyz']) {
  const venue = openFakeAccount(changes);
  const { readers } = venue.account;
  const scope = { wallet: USER, laneKey: unifiedLaneKey(dexes) };
  let publications = 0;
  // The history is followed only where a test names an answer for it, even a failing one.
  // Elsewhere its count stays 0 and `endHistory` does nothing.
  const endHistory = 'portfolio' in changes ? readers.followHistory(USER) : () => {};
  const end = readers.follow(scope, () => (publications += 1));
  return {
    ...venue,
    readers,
    scope,
    end,
    endHistory,
    // Sets the flag on the fake itself. The object returned here is a spread copy, and a flag set
    // on that copy would not reach the fake.
    isAway: (away: boolean) => (venue.isAppActive = !away),
    state: () => readers.peek(scope),
    // A function, because the counter goes on after `setUp` has returned; a plain number would
    // stay as it was then.
    publications: () => publications,
    /** All reads of the account, by type. */
    reads: () => ({
      dexes: venue.asks('clearinghouseState'),
      spot: venue.asks('spotClearinghouseState'),
      mode: venue.asks('userAbstraction'),
      history: venue.asks('portfolio'),
    }),
  };
}

const withPositions = ({ dex }: { dex?: string }) =>
  sentClearinghouse([sentPosition({ coin: dex ? `${dex}:TSLA` : 'BTC' })]);

describe('a reader', () => {
  test('reads everything at once, and then, while nothing happens, often what costs little', async () => {
    const { reads, state } = setUp();
    await pass(0);
    expect(reads()).toEqual({ dexes: 2, spot: 1, mode: 1, history: 0 });
    expect(state()).toMatchObject({ ready: true, error: false, totalWithdrawable: 1400 });
    expect(state().balances).toMatchObject({ model: 'standard', available: 1400, stale: false });
    await pass(60_000);
    // The main dex every ten seconds: money may come from outside.
    expect(reads()).toEqual({ dexes: 2 + 6 + 1, spot: 2, mode: 2, history: 0 });
  });

  test('shows money that comes from outside, though no order and no fill tells of it', async () => {
    const { reads, state, answers, say } = setUp();
    const balances = [sentBalance({ total: '620.50' })];
    await pass(0);
    expect(state().account).toMatchObject({ equity: 2000, spotRows: [{ total: 120.5 }] });
    // This repeats the balance that is already known. `totalsOf` gives the same text for both, so
    // no change is noted and spot stays at one read. The next message, with 620.5, differs and
    // brings the second.
    say('spotState', { balances: [sentBalance()] });
    await pass(5000);
    expect(reads().spot).toBe(1);
    answers.spotClearinghouseState = { balances };
    say('spotState', { balances });
    await pass(1000);
    expect(state().account).toMatchObject({ spotRows: [{ total: 620.5 }] });
    // Both dexes would answer 1500 from here on, but in the next ten seconds only the main one is
    // read. Its 1500 and the 1000 still held for the builder dex make the 2500 expected below.
    answers.clearinghouseState = sentClearinghouse([], {
      marginSummary: { accountValue: '1500', totalRawUsd: '1500' },
    });
    await pass(10_000);
    expect(state().account?.equity).toBe(2500);
    expect(reads()).toMatchObject({ dexes: 4, spot: 2 });
  });

  test('shows a position from before the venue announces any, also on a builder dex', async () => {
    const { connection, account, answers, state, say, reads } = setUp();
    await pass(0);
    answers.clearinghouseState = withPositions;
    connection.subscribeUserEvents(USER, () => {});
    await pass(700);
    say('userFills', { user: USER, isSnapshot: true, fills: [] });
    // Looked at before `pass(0)` lets the new reads be answered: with the first fills message the
    // earlier positions no longer count as current. One more read of each dex and of spot makes 4
    // and 2.
    expect(account.arePositionsCurrent(USER, 'xyz')).toBe(false);
    await pass(0);
    expect(account.arePositionsCurrent(USER, 'xyz')).toBe(true);
    expect([...state().account!.byCoin.keys()]).toEqual(['BTC', 'xyz:TSLA']);
    expect(reads()).toMatchObject({ dexes: 4, spot: 2 });
  });

  test('reads every ten seconds where there are positions, and the balance with them', async () => {
    const { reads } = setUp({
      clearinghouseState: ({ dex }: { dex?: string }) =>
        sentClearinghouse(dex ? [] : [sentPosition()]),
    });
    await pass(50_000);
    // The main dex has a position and is read at 10, 20, 30, 40 and 50 seconds. The builder dex
    // has none, and its calm minute is not over. Spot follows the faster pace as soon as one dex
    // holds something: 1 + 5.
    expect(reads()).toMatchObject({ dexes: 2 + 5, spot: 6 });
  });

  test('reads the history only while a screen shows it, and with it where something may be', async () => {
    const { reads, endHistory, connection } = setUp({ portfolio: SENT_PORTFOLIO });
    await pass(0);
    expect(reads()).toEqual({ dexes: 2, spot: 1, mode: 1, history: 1 });
    // The history feed hears no events, so this must not bring its next read forward: one
    // millisecond before 30 seconds the count is still 1.
    connection.accountVersion.bump();
    await pass(29_999);
    expect(reads().history).toBe(1);
    const { dexes } = reads();
    await pass(2);
    // A read of the history asks for the main dex and for those that hold positions. None does
    // here, so one dex read is added and not two.
    expect(reads()).toMatchObject({ dexes: dexes + 1, history: 2 });
    endHistory();
    await pass(60_000);
    expect(reads().history).toBe(2);
  });

  test('keeps the history for a screen that is soon back, unless the session has ended', async () => {
    const { reads, endHistory, readers, account, state } = setUp({ portfolio: SENT_PORTFOLIO });
    await pass(0);
    endHistory();
    await pass(20_000);
    const endSecond = readers.followHistory(USER);
    // 20 and 9 seconds make 29: the second screen finds the kept answer, and its age goes on from
    // the first read. The next one falls due at 30 seconds, not 30 seconds after the screen came
    // back.
    await pass(9000);
    expect(reads().history).toBe(1);
    expect(state().history).not.toBeNull();
    await pass(1000);
    expect(reads().history).toBe(2);
    endSecond();
    account.forget();
    await pass(0);
    readers.followHistory(USER);
    await pass(0);
    expect(reads().history).toBe(3);
  });

  test('reads the history anew where the account was put away: both are of one moment', async () => {
    const { reads, end, endHistory, readers, scope, state } = setUp({ portfolio: SENT_PORTFOLIO });
    await pass(0);
    endHistory();
    end();
    // By its age the history would still do for 25 seconds. It is read again because the account
    // beside it was dropped, and `equityAtRead` must belong to the account now shown: 1000 on each
    // of two dexes.
    await pass(5000);
    readers.followHistory(USER);
    readers.follow(scope, () => {});
    await pass(0);
    expect(reads().history).toBe(2);
    expect(state().history).toMatchObject({ equityAtRead: 2000 });
  });

  test('reads nothing while the app is away, and positions at once when it returns', async () => {
    const venue = setUp({ clearinghouseState: sentClearinghouse([sentPosition()]) });
    await pass(0);
    venue.isAway(true);
    // With open positions, ten minutes would bring sixty more reads of each dex. The counts must
    // stay where the first round left them.
    await pass(600_000);
    expect(venue.reads()).toMatchObject({ dexes: 2, spot: 1 });
    venue.isAway(false);
    venue.account.resumeReads();
    await pass(0);
    expect(venue.reads()).toMatchObject({ dexes: 4, spot: 2 });
  });

  test('is shared by all who name the same wallet and dexes', async () => {
    // Order and repeats must not matter to the key, nor upper and lower case to the wallet. Both
    // scopes then get the very same state object, and three dexes are read once each.
    const { readers, reads, end, state } = setUp({}, ['b', 'a', 'a', '']);
    const same = { wallet: '0xABC', laneKey: unifiedLaneKey(['a', 'b']) };
    const endSame = readers.follow(same, () => {});
    await pass(0);
    expect(reads()).toMatchObject({ dexes: 3, spot: 1, mode: 1 });
    expect(readers.peek(same)).toBe(state());
    end();
    await pass(9000);
    expect(reads().dexes).toBe(3);
    endSame();
    await pass(60_000);
    expect(reads().dexes).toBe(3);
    expect(state().account).toBeNull();
  });

  test('drops what comes after its end', async () => {
    const late = lateAnswer();
    const { state, end, readers, scope, publications } = setUp({ clearinghouseState: late.answer });
    end();
    // Counted after the end, so that a publication made by ending itself is not taken for one made
    // by the late answer.
    const told = publications();
    late.give(sentClearinghouse());
    await pass(0);
    expect(publications()).toBe(told);
    readers.follow(scope, () => {});
    // The late answer was not kept either: a new follower starts without figures.
    expect(state().ready).toBe(false);
  });
});

test('USDC that goes from one dex to another counts once, however late one of them answers', async () => {
  const { account, answers, state } = setUp();
  const worth = (usdc: string) =>
    sentClearinghouse([], { marginSummary: { accountValue: usdc, totalRawUsd: usdc } });
  const late = lateAnswer();
  await pass(0);
  const endMove = account.beginDexMove(USER, ['', 'xyz']);
  answers.clearinghouseState = ({ dex }: { dex?: string }) => (dex ? late.answer() : worth('2000'));
  await pass(200);
  endMove();
  for (const dex of ['', 'xyz']) account.dropDexAccountSnapshot(USER, dex);
  await pass(1000);
  // The main dex has its new 2000 while xyz still stands at the old 1000. Published now, that
  // would make 3000, so `publish` returns early and the main dex goes on showing 1000.
  expect(state()).toMatchObject({ account: { equity: 2000 }, totalAccountValue: 2000 });
  expect(state().main?.accountValue).toBe(1000);
  // With the second half there, both figures change in one publication: 2000 + 0 in place of 1000
  // + 1000.
  late.give(worth('0'));
  await pass(0);
  expect(state()).toMatchObject({ account: { equity: 2000 }, totalAccountValue: 2000 });
  expect(state().main?.accountValue).toBe(2000);
});

test('a reader of the main dex alone waits for no other', async () => {
  const { account, answers, state } = setUp({}, []);
  await pass(0);
  // The move names xyz, which this reader does not follow. Waiting for it would hold back the main
  // dex's new figure, though no read of xyz is on its way.
  const endMove = account.beginDexMove(USER, ['', 'xyz']);
  answers.clearinghouseState = sentClearinghouse([], { withdrawable: '600' });
  endMove();
  account.dropDexAccountSnapshot(USER, '');
  await pass(1000);
  expect(state().main?.withdrawable).toBe(600);
});

test('an event that came while a slow read was out has it followed by one more', async () => {
  const late = lateAnswer();
  const { connection, reads, answers, state } = setUp({ clearinghouseState: late.answer });
  await pass(0);
  // The coins lie on both dexes, whose reads are still out. No second read is sent beside them;
  // each dex is read once more after the slow answer, which may be from before the event.
  connection.accountVersion.bump(['BTC', 'xyz:TSLA']);
  await pass(3000);
  expect(reads().dexes).toBe(2);
  answers.clearinghouseState = sentClearinghouse([], { withdrawable: '1' });
  late.give(sentClearinghouse());
  await pass(0);
  expect(reads().dexes).toBe(4);
  // 1 from each dex: the figures come from the reads that followed, not from the slow ones. Nine
  // seconds later no further read has been added.
  expect(state().balances.available).toBe(2);
  await pass(9000);
  expect(reads().dexes).toBe(4);
});

test('a screen that learns of more dexes goes on with what is known; a later one does not', async () => {
  const { readers, end, answers, state } = setUp({ userAbstraction: 'unifiedAccount' }, []);
  await pass(0);
  // `more` is declared on the next line. That works because the arrow function looks it up when
  // called, which is later.
  const available = () => readers.peek(more).balances.available;
  const more = { wallet: USER, laneKey: 'xyz' };
  // Nothing that is asked from here on gets an answer, so any figure seen below was known before.
  answers.clearinghouseState = answers.spotClearinghouseState = lateAnswer().answer;
  end();
  const endMore = readers.follow(more, () => {});
  expect(available()).toBe(100.5);
  expect(readers.peek(more)).toMatchObject({ ready: false, account: null });
  endMore();
  // The first change of scope happened in one go, with no gap for the kept answers to be dropped
  // in. Here the timers run while nobody follows, and the next follower finds nothing.
  await pass(0);
  readers.follow(more, () => {});
  expect(available()).toBeNull();
  expect(state().balances.available).toBeNull();
});

describe('a dex that cannot be read', () => {
  test('keeps its last figures, marked as old until it answers again', async () => {
    const { answers, state, asked } = setUp();
    const readsOfIt = () => asked.filter(({ dex }) => dex === 'xyz').length;
    await pass(0);
    answers.clearinghouseState = ({ dex }: { dex?: string }) =>
      dex ? failing()() : sentClearinghouse();
    // The builder dex is calm and is next read at 60 seconds, so its first failure falls at the
    // very end of this wait.
    await pass(60_000);
    expect(state()).toMatchObject({ error: true, ready: true });
    expect(state().balances).toMatchObject({ available: 1400, stale: true });
    expect(state().account).toMatchObject({ equity: 2000, stale: true });
    // After 1, 2, 4 and 8 seconds.
    const before = readsOfIt();
    await pass(15_000);
    // The waits add up: tries fall 1, 3, 7 and 15 seconds after the failure, the last of them just
    // inside this span.
    expect(readsOfIt() - before).toBe(4);
    answers.clearinghouseState = sentClearinghouse();
    await pass(8000);
    expect(state().balances).toMatchObject({ available: 1400, stale: false });
    expect(state().account?.stale).toBe(false);
  });

  test('is read at once when the user asks', async () => {
    const { answers, readers, scope, state } = setUp({ clearinghouseState: failing() });
    await pass(0);
    expect(state().balances).toMatchObject({ available: null, stale: true });
    answers.clearinghouseState = sentClearinghouse();
    // No time passes between this and the check, so the answer can only come from reads sent by
    // `retry`, not from a retry that was waiting its turn.
    readers.retry(scope);
    await pass(0);
    expect(state().balances).toMatchObject({ available: 1400, stale: false });
  });
});

test('after an outage all is there with the first answer, and little was asked in vain', async () => {
  const down = Object.fromEntries(
    ['clearinghouseState', 'spotClearinghouseState', 'userAbstraction', 'portfolio'].map((type) => [
      type,
      failing(502),
    ]),
  );
  // `down` names the portfolio too, so `setUp` follows the history, and its recovery is tested
  // with the rest.
  const { state, answers, connection } = setUp(down, ['a', 'b', 'c', 'd']);
  await pass(40_000);
  expect(state().balances.stale).toBe(true);
  expect(connection.venueLedgerWeight()).toBeLessThan(150);
  Object.assign(answers, QUIET_ACCOUNT);
  // Counted by `DEAR_RETRY_WAITS_MS` alone, mode and history would be tried at 0, 2, 6, 14 and 44
  // seconds. They must be back by 43, so a long wait grown during the outage may not be sat out.
  await pass(3000);
  expect(state()).toMatchObject({ ready: true, error: false, historyFailed: false });
  // The main dex and four builder dexes, with 700 each.
  expect(state().balances).toMatchObject({ available: 3500, stale: false });
});

test('after an outage a read that fails once more does not wait as if it went on', async () => {
  const venue = setUp(
    Object.fromEntries(Object.keys(QUIET_ACCOUNT).map((type) => [type, failing(502)])),
  );
  await pass(20_000);
  // Everything recovers but the mode. Were this failure counted as one more of the outage, the
  // next try could be 30 seconds off; the test allows less than eight.
  Object.assign(venue.answers, QUIET_ACCOUNT, { userAbstraction: failing() });
  await pass(4000);
  Object.assign(venue.answers, QUIET_ACCOUNT);
  await pass(4000);
  expect(venue.state().balances.model).toBe('standard');
});

test.each([
  ['all is there at once, though the minute is used up but for balances', 700, 'standard'],
  ['what there is no room for comes as soon as there is some', 1065, 'unknown'],
] as const)('after an outage %s', async (_, spent, atOnce) => {
  const answers = { ...QUIET_ACCOUNT, portfolio: SENT_PORTFOLIO };
  const venue = setUp(Object.fromEntries(Object.keys(answers).map((type) => [type, failing(502)])));
  await pass(20_000);
  // Tops the ledger up to exactly `spent`, whatever the failed reads have used: with 65 on it,
  // 1065 needs 1000 more.
  const weight = spent - venue.connection.venueLedgerWeight();
  // Dated 55 seconds back, this weight leaves the minute after five more. The first check, at four
  // seconds, still finds it there; the second, at eight, does not.
  venue.connection.noteSpentBefore([{ at: Date.now() - 55_000, weight }]);
  Object.assign(venue.answers, answers);
  await pass(4000);
  expect(venue.state().balances.model).toBe(atOnce);
  expect(venue.state().history !== null).toBe(atOnce !== 'unknown');
  await pass(4000);
  expect(venue.state()).toMatchObject({
    balances: { model: 'standard' },
    history: { stale: false },
  });
});

describe('the kind of account', () => {
  test('is not asked for again where a sweep or an order has just learned it', async () => {
    const { account, asks } = openFakeAccount();
    await account.resolveAccountMode(USER);
    account.readers.follow({ wallet: USER, laneKey: '' }, () => {});
    // The feed's first read takes the mode that was just learned, if it is fresh enough, in place
    // of a new request. Later reads do ask, which makes 2 after the calm minute.
    await pass(0);
    expect(asks('userAbstraction')).toBe(1);
    await pass(60_000);
    expect(asks('userAbstraction')).toBe(2);
  });

  test('leaves no available figure while it is unknown', async () => {
    const { state, answers } = setUp({ userAbstraction: failing() });
    await pass(0);
    expect(state().balances).toMatchObject({ model: 'unknown', available: null, stale: true });
    answers.userAbstraction = 'unifiedAccount';
    await pass(PERIOD_MS);
    expect(state().balances).toMatchObject({ model: 'unified', available: 100.5 });
    // The equity of a unified account is the spot balance alone; the 1000 told by each dex is not
    // added.
    expect(state().account).toMatchObject({ model: 'unified', equity: 120.5 });
  });

  test('replaces the snapshot when it changes', async () => {
    const { state, answers, readers, scope } = setUp();
    await pass(0);
    expect(state().account).toMatchObject({ model: 'standard', equity: 2000 });
    answers.userAbstraction = 'portfolioMargin';
    // Times are compared with `asked < from`. On a clock that stands still the first reads would
    // not count as older than the change.
    await pass(1);
    readers.retry(scope);
    await pass(0);
    // The standard snapshot of 2000 must go with the model it was made for, even though none takes
    // its place.
    expect(state().account).toBeNull();
    expect(state().balances).toMatchObject({ model: 'portfolio', available: null });
  });

  test.each([
    ['default', 'unifiedAccount', { model: 'unified', available: 100.5 }],
    ['unifiedAccount', 'default', { model: 'standard', available: 1400 }],
  ])('is known after a change from %s to %s though a dex fails', async (before, after, known) => {
    const { state, answers, account } = setUp({ userAbstraction: before });
    await pass(1000);
    answers.userAbstraction = after;
    answers.clearinghouseState = ({ dex }: { dex?: string }) =>
      dex ? failing()() : sentClearinghouse();
    await account.refreshAccountMode(USER);
    // `isOlder` waits ten seconds after a change for a read that fails, then lets the account be
    // shown without it. Twenty seconds lie well beyond that limit.
    await pass(2 * PERIOD_MS);
    expect(state()).toMatchObject({ balances: known, account: { model: known.model } });
  });
});

describe('an account of 1,000 USDC never shows another total', () => {
  const onDexes = (main: number, builder = 0) => ({
    clearinghouseState({ dex }: { dex?: string }) {
      const accountValue = String(dex ? builder : main);
      return sentClearinghouse([], { marginSummary: { accountValue, totalRawUsd: accountValue } });
    },
  });
  const inSpot = (total: number) => ({
    spotClearinghouseState: { balances: [sentBalance({ total: String(total), hold: '0' })] },
  });
  const standard = { userAbstraction: 'default', ...onDexes(1000), ...inSpot(0) };
  // The venue may tell of the one balance on each dex, or of none.
  const unified = { userAbstraction: 'unifiedAccount', ...onDexes(0), ...inSpot(1000) };
  const everywhere = { ...unified, ...onDexes(1000, 1000) };

  test.each([
    ['to unified elsewhere', standard, unified, false],
    ['to unified elsewhere, told on each dex', standard, everywhere, false],
    ['to unified here', standard, unified, true],
    ['to unified here, told on each dex', standard, everywhere, true],
    ['back to standard', unified, standard, false],
    ['back to standard, where it was told on each dex', everywhere, standard, false],
    ['back to standard, with all in Spot', everywhere, { ...standard, ...onDexes(0), ...inSpot(1000) }, false], // prettier-ignore
    ['out of Spot, and stays standard', { ...standard, ...onDexes(0), ...inSpot(1000) }, standard, false], // prettier-ignore
    ['into Spot, and stays standard', standard, { ...standard, ...onDexes(0), ...inSpot(1000) }, false], // prettier-ignore
  ])('while it changes %s', async (_, before, after, isOwnChange) => {
    // The change comes soon after the first reads, between two rounds, shortly before the
    // ten-second reads and shortly before the calm minute is over, so that it meets reads of
    // different age.
    for (const waitMs of [100, 4000, 9700, 58_000]) {
      const { readers, scope, state, answers, say, account, reads, end } = setUp(before);
      const totals = new Set<number>();
      // Runs with each publication and so also catches a wrong total that stands for a moment.
      // Stale snapshots are passed over. In a standard account Spot is added to the equity; in a
      // unified one the equity already holds it.
      const look = () => {
        const { account: shown } = state();
        if (!shown || shown.stale) return;
        const usdc = shown.model === 'standard' ? shown.spotRows![0]!.total : 0;
        totals.add(shown.equity + usdc);
      };
      const endLook = readers.follow(scope, look);
      await pass(waitMs);
      Object.assign(answers, after);
      if (isOwnChange) await account.refreshAccountMode(USER);
      say('spotState', after.spotClearinghouseState);
      await pass(2000);
      expect(state().account).toMatchObject({ stale: false });
      // Longer than the calm minute, so a change of mode made elsewhere has been read by then,
      // whichever wait came before.
      await pass(70_000);
      const model = after.userAbstraction === 'default' ? 'standard' : 'unified';
      expect(state()).toMatchObject({ balances: { model }, account: { model, stale: false } });
      // Halves of two moments would show here. For a move into Spot, the old 1000 on the dex with
      // the new 1000 in Spot gives 2000, and the new 0 with the old 0 gives 0.
      expect([...totals]).toEqual([1000]);
      expect(reads().mode).toBeLessThanOrEqual(4);
      // Each wait opens an account of its own; without these two its readers would go on reading
      // through the next ones.
      endLook();
      end();
    }
  });
});

describe('a snapshot', () => {
  const unified = { userAbstraction: 'unifiedAccount', clearinghouseState: withPositions };

  test('is made only of reads that were sent together', async () => {
    const { state, answers } = setUp({ ...unified, spotClearinghouseState: failing() });
    await pass(0);
    expect(state().account).toBeNull();
    answers.spotClearinghouseState = { balances: [sentBalance()] };
    await pass(1001);
    // The balance came too late for the positions: all are read once more.
    expect(state().account).toMatchObject({ equity: 120.5, stale: false });
    // The positions first read at the start would give an earlier time. This shows that they were
    // read again and not joined to the later balance.
    expect(state().account!.asked).toBeGreaterThanOrEqual(NOON + 1000);
    expect([...state().account!.byCoin.keys()]).toEqual(['BTC', 'xyz:TSLA']);
  });

  test('waits for the history that is read beside it, so that both come together', async () => {
    const late = lateAnswer();
    const { state } = setUp({ ...unified, portfolio: late.answer });
    await pass(500);
    expect(state().account).toBeNull();
    late.give(SENT_PORTFOLIO);
    await pass(0);
    // The first number in the series: no snapshot was made and replaced while the history was out.
    expect(state().account).toMatchObject({ seq: 1, equity: 120.5 });
    expect(state().history).toMatchObject({
      equityAtRead: 120.5,
      positionsAtRead: [{ coin: 'BTC', szi: 0.5, value: 50_000 }, { coin: 'xyz:TSLA' }],
    });
  });

  test('does not wait for long', async () => {
    const late = lateAnswer();
    const { state } = setUp({ ...unified, portfolio: late.answer });
    // Together with the test before, this sets bounds to the wait: it still holds at 500
    // milliseconds and is over by 800.
    await pass(800);
    expect(state().account).toMatchObject({ seq: 1 });
    expect(state().history).toBeNull();
    late.give(SENT_PORTFOLIO);
    await pass(0);
    expect(state().history).toMatchObject({ equityAtRead: 120.5 });
  });

  test('is new only when something was read anew', async () => {
    const { state, account, answers } = setUp(unified);
    await pass(0);
    const first = state().account;
    await account.refreshAccountMode(USER);
    // The very same object, not an equal one: asking for the mode again and learning nothing new
    // makes no snapshot.
    expect(state().account).toBe(first);
    answers.spotClearinghouseState = { balances: [sentBalance({ total: '99' })] };
    await pass(PERIOD_MS);
    expect(state().account).toMatchObject({ equity: 99, seq: first!.seq + 1 });
  });
});

test('a history that fails is told apart from balances, and tried again', async () => {
  const { state, answers, reads } = setUp({ portfolio: [['day', {}]] });
  await pass(0);
  expect(state()).toMatchObject({ historyFailed: true, error: false, history: null });
  expect(state().historyError).toEqual(new Error('portfolio: unrecognized answer'));
  expect(state().account).toMatchObject({ stale: false });
  answers.portfolio = SENT_PORTFOLIO;
  // The first retry of a dear read comes after two seconds.
  await pass(2000);
  expect(state()).toMatchObject({ historyFailed: false, historyError: null });
  answers.portfolio = failing();
  await pass(30_000);
  expect(state().history).toMatchObject({ stale: true });
  // Once there has been an answer, a failure marks it as stale and leaves it on show;
  // `historyFailed` is for having none. The three reads fall at 0, 2 and 32 seconds.
  expect(state().historyFailed).toBe(false);
  expect(reads().history).toBe(3);
});

test('all readers of one wallet share each dex, and the snapshot of the one that sees most', async () => {
  const { readers, reads, state, end } = setUp({}, ['xyz']);
  const small = { wallet: USER, laneKey: '' };
  readers.follow(small, () => {});
  await pass(0);
  expect(reads()).toMatchObject({ dexes: 2, spot: 1, mode: 1 });
  // The reader of the main dex alone is given the wider one's snapshot, xyz included, and makes
  // none of its own while that one is followed.
  expect(readers.peek(small).account).toBe(state().account);
  expect(state().account?.lanes).toEqual(['xyz']);
  end();
  await pass(60_000);
  // With the wider reader gone, the remaining one makes the snapshots, and they cover no more than
  // its own dexes.
  expect(readers.peek(small).account?.lanes).toEqual([]);
});
