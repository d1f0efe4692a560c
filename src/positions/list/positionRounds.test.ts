/*
 * Replays backend and venue lists against reconcilePositions at chosen seconds and checks which
 * rows show, which read as closing, and when the venue is asked next. A small harness carries
 * memory and facts from one step to the next, so the steps of a test must run in time order and
 * each builds on the last. No timer or store takes part: time is just a number passed in.
 */
import type { ServerPositionRow } from '@contract/backend';
import { expect, test } from 'vitest';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { newPositionMemory, reconcilePositions, type PositionRoundFacts } from './positionRounds';

const START = 1_790_000_000_000;

/**
 * The cast leaves the other fields of a row undefined. The id defaults to the symbol, so expected
 * results can name rows by symbol.
 */
const listed = (symbol: string, id = symbol): ServerPositionRow =>
  ({ id, symbol, side: 'long', status: 'open', size: '1' }) as ServerPositionRow;
const held = (coin: string): VenuePositionMeta => ({
  coin,
  szi: 1,
  isolated: false,
  leverage: 5,
  marginUsed: 20,
  positionValue: 100,
});

/** Only the main dex was read. */
const readsOf = (readStartedAt: number): PositionRoundFacts['venue']['reads'] =>
  new Map([['', { readStartedAt, updatedAt: readStartedAt + 100, isOld: false }]]);

/** Plays seconds of the two lists, and tells what the user sees. */
function play() {
  let memory = newPositionMemory('0xaa');
  // The first read began a second before START, so it is too early to disprove any row first
  // listed from second 0 on.
  let facts: PositionRoundFacts = {
    wallet: '0xaa',
    isLive: true,
    backendRows: [],
    isBackendAnswered: true,
    isBackendFailing: false,
    venue: { byCoin: new Map(), reads: readsOf(START - 1000) },
    markets: new Map([['HYPE', { symbol: 'HYPE-PERP' }]]),
  };
  function at(second: number, change: Partial<PositionRoundFacts> = {}) {
    // A change stays in force for all later steps; a call without one only moves time on.
    facts = { ...facts, ...change };
    const round = reconcilePositions(memory, facts, START + second * 1000);
    memory = round.memory;
    // The main dex is the empty string, so joining it alone gives a falsy result and true takes
    // its place. Other dexes show by name.
    return {
      seen: round.view.map(({ row, isClosing }) => (isClosing ? `${row.id} closing` : row.id)),
      asks: round.dueDexes.length > 0 && (round.dueDexes.join() || true),
      next: round.nextAt === null ? null : (round.nextAt - START) / 1000,
    };
  }
  /** An answer of the venue to a read that began then. */
  const venue = (second: number, coins: string[] = []) => ({
    venue: {
      byCoin: new Map(coins.map((coin) => [coin, held(coin)])),
      reads: readsOf(START + second * 1000),
    },
  });
  return { at, venue };
}

test('a row that the venue lacks goes after its grace, and comes back when the proof is old', () => {
  const { at, venue } = play();
  expect(at(0, { backendRows: [listed('BTC')] })).toEqual({ seen: ['BTC'], asks: false, next: 5 });
  expect(at(5.05)).toEqual({ seen: ['BTC'], asks: true, next: null });
  // The read began at 6, after the grace end of 5, so it hides BTC. Renewal is due at 6 + 10 = 16,
  // before the proof lapses at 6 + 20 = 26.
  expect(at(6.5, venue(6))).toEqual({ seen: [], asks: false, next: 16 });
  // The proof is renewed in time; where that fails, it lapses.
  expect(at(16.05)).toEqual({ seen: [], asks: true, next: 26 });
  expect(at(26.05)).toEqual({ seen: ['BTC closing'], asks: false, next: null });
});

test('a read that fails is not asked for again and again', () => {
  const { at } = play();
  at(0, { backendRows: [listed('BTC')] });
  expect(at(5.05).asks).toBe(true);
  expect(at(5.1).asks).toBe(false);
  // BTC's moment at 5 has been asked for already; ETH is first seen at 6, so its own grace ends at
  // 11.
  expect(at(6, { backendRows: [listed('BTC'), listed('ETH')] }).next).toBe(11);
  expect(at(11.05).asks).toBe(true);
});

test('a row that is missing for a moment is no new row', () => {
  const { at, venue } = play();
  at(0, { backendRows: [listed('BTC')] });
  at(3, { backendRows: [] });
  at(20, { backendRows: [listed('BTC')] });
  // The gap from 3 to 20 is within the 30 seconds of retention, so BTC keeps its anchor at 0 and a
  // read from 6 can hide it.
  expect(at(20.2, venue(6)).seen).toEqual([]);
  at(21, { backendRows: [] });
  at(52, { backendRows: [listed('BTC')] });
  // Absent from 21 to 52, 31 seconds, BTC lost its anchor. Its new grace ends at 57, which the
  // read from 51 does not reach.
  expect(at(52.2, venue(51)).seen).toEqual(['BTC']);
});

test('a lane that was not read proves nothing', () => {
  const { at, venue } = play();
  at(0, { backendRows: [listed('xyz:TSLA')] });
  expect(at(10, venue(9)).seen).toEqual(['xyz:TSLA']);
});

test('each row is judged by the read of its own dex', () => {
  const { at, venue } = play();
  at(0, { backendRows: [listed('BTC'), listed('xyz:TSLA')] });
  const { byCoin, reads } = venue(9).venue;
  const tsla = { readStartedAt: START + 3000, updatedAt: START + 3100, isOld: false };
  const both = { venue: { byCoin, reads: new Map([...reads, ['xyz', tsla]]) } };
  // The main read from 9 hides BTC, while the xyz read from 3 is short of the grace end at 5, so
  // only xyz is due.
  expect(at(10, both)).toMatchObject({ seen: ['xyz:TSLA'], asks: 'xyz' });
});

test('what only the venue has is added, but not what was just closed', () => {
  const { at, venue } = play();
  expect(at(0, venue(0, ['HYPE', 'BTC'])).seen).toEqual(['venue:HYPE', 'venue:BTC']);
  expect(at(1, { backendRows: [listed('BTC')] }).seen).toEqual(['BTC', 'venue:HYPE']);
  expect(at(2, { backendRows: [] }).seen).toEqual(['venue:HYPE']);
  // BTC left the backend's list at 2, so only a read that began after 2 + 5 = 7 can bring it back:
  // 6.9 is too early, 7.1 is enough.
  expect(at(7, venue(6.9, ['HYPE', 'BTC'])).seen).toEqual(['venue:HYPE']);
  expect(at(8, venue(7.1, ['HYPE', 'BTC'])).seen).toEqual(['venue:HYPE', 'venue:BTC']);
});

test('with the backend down the venue speaks for itself', () => {
  const { at, venue } = play();
  const down = { isBackendAnswered: false, isBackendFailing: true };
  expect(at(0, { ...venue(0, ['BTC']), ...down }).seen).toEqual(['venue:BTC']);
  // The backend has still not answered, and without a failure that holds back venue rows.
  expect(at(1, { isBackendFailing: false }).seen).toEqual([]);
});

test('one answer without a position says little, two in a row mean that it closes', () => {
  const { at, venue } = play();
  at(0, { backendRows: [listed('BTC')], ...venue(0, ['BTC']) });
  expect(at(1, venue(1)).seen).toEqual(['BTC']);
  // The same reads object is not counted twice, so the absence count stays at 1 until the next
  // answer.
  expect(at(1.5).seen).toEqual(['BTC']);
  expect(at(2, venue(2)).seen).toEqual(['BTC closing']);
  expect(at(3, venue(3, ['BTC'])).seen).toEqual(['BTC']);
});

test('on paper the list of the backend is shown as it is', () => {
  const { at, venue } = play();
  at(0, { isLive: false, backendRows: [listed('BTC')], ...venue(0, ['ETH']) });
  expect(at(30, venue(29, ['ETH'])).seen).toEqual(['BTC']);
});

test('the next user starts without the memory of the last', () => {
  const { at, venue } = play();
  at(0, { backendRows: [listed('BTC')] });
  // For the new wallet BTC is first seen at 6.5, so a read from 6 proves nothing, though it would
  // hide the row for the former wallet.
  expect(at(6.5, { wallet: '0xbb', ...venue(6) }).seen).toEqual(['BTC']);
});

test('nothing new leaves the list and its rows the same objects', () => {
  const facts = {
    wallet: '0xaa',
    isLive: true,
    backendRows: [listed('BTC')],
    isBackendAnswered: true,
    isBackendFailing: false,
    venue: { byCoin: new Map([['ETH', held('ETH')]]), reads: readsOf(START) },
    markets: new Map(),
  };
  const first = reconcilePositions(newPositionMemory('0xaa'), facts, START);
  const second = reconcilePositions(first.memory, { ...facts }, START + 100);
  // Identity is checked, not equality: the venue's ETH row must be reused from memory, or the view
  // would be a new array.
  expect(second.view).toBe(first.view);
});
