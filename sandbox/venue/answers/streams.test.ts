/*
 * Checks the streams against the reads of the same desk: whatever a stream said last must equal
 * what a request answers at that moment. A small listener gathers parsed frames while the tests
 * move the clock, jump a price or act for a trader. For the book of differences the tests keep
 * their own copy, applying each frame as a client would. They also cover whose news a listener
 * hears, and how streams end or are refused.
 */
import type {
  BookDiff,
  BookLevel,
  BookSides,
  DataFrame,
  FullBookData,
  StreamType,
  Subscription,
} from '@contract/venue';
import { inflateRawSync } from 'node:zlib';
import { expect, test } from 'vitest';
import { CHAIN, leg, openDesk } from '../testDesk';

type Desk = ReturnType<typeof openDesk>;

/** Collects the data of one subscription. */
function listen<T extends StreamType>({ venue, clock }: Desk, subscription: Subscription<T>) {
  // Filled by the push callback and returned as the same array, so tests see later frames without
  // asking again.
  const heard: DataFrame<T>['data'][] = [];
  const end = venue.subscribe(
    subscription,
    (text) => heard.push((JSON.parse(text) as DataFrame<T>).data),
    clock.now,
  );
  if (!end) throw new Error(`No stream ${subscription.type}`);
  return { heard, end };
}

test('what market streams say last is what a read answers', () => {
  const desk = openDesk();
  const { read, wait, jump, clock } = desk;
  const mids = listen(desk, { type: 'allMids' }).heard;
  const book = listen(desk, { type: 'l2Book', coin: 'BTC' }).heard;
  const top = listen(desk, { type: 'bbo', coin: 'BTC' }).heard;
  const bars = listen(desk, { type: 'candle', coin: 'BTC', interval: '1m' }).heard;
  const trades = listen(desk, { type: 'trades', coin: 'BTC' }).heard;
  const spot = listen(desk, { type: 'activeAssetCtx', coin: '@107' }).heard;

  for (let tick = 0; tick < 150; tick++) {
    if (tick === 100) jump('BTC', '91000');
    else wait(tick === 120 ? 2_600 : 500); // a late timer leaves nothing out
    expect(mids.at(-1)).toEqual({ mids: read('allMids', {}) });
    const { time, levels } = read('l2Book', { coin: 'BTC' });
    expect(book.at(-1)).toEqual({ coin: 'BTC', time, levels });
    // The best bid and ask must be the heads of the same two sides that the book read shows.
    expect(top.at(-1)).toEqual({ coin: 'BTC', time, bbo: [levels[0][0], levels[1][0]] });
  }
  const ctx = read('spotMetaAndAssetCtxs', {})[1].find(({ coin }) => coin === '@107');
  // The streamed context may hold more fields than the read, but must agree on all that the read
  // has.
  expect({ coin: '@107', ...spot.at(-1)!.ctx }).toMatchObject(ctx!);

  const req = { coin: 'BTC', interval: '1m', startTime: bars[0]!.t, endTime: clock.now } as const;
  // A candle is told many times while it is open. Keyed by its opening time, the last telling
  // wins, while the map keeps the order of the first.
  const told = new Map(bars.map(({ s, i, ...candle }) => [candle.t, candle]));
  expect([...told.values()]).toEqual(read('candleSnapshot', { req }));
  const tape = trades.flat();
  // Trade ids must be unique over all frames, so no trade was told both at the start and again
  // with a tick.
  expect(new Set(tape.map(({ tid }) => tid)).size).toBe(tape.length);
  const recent = read('recentTrades', { coin: 'BTC' }).map((trade) => ({ coin: 'BTC', ...trade }));
  // The tape runs from old to new and the read from new to old, hence the reversal.
  expect(tape.slice(-recent.length).reverse()).toEqual(recent);
});

test.each([undefined, 4 as const])('diffs keep a whole book with %s figures', (s) => {
  const desk = openDesk();
  const subscription = { type: 'l2', c: 'BTC', ...(s && { s }) } as const;
  const early = listen(desk, subscription).heard;
  // The first frame holds the whole book; from there on the copy lives on differences alone.
  let book = snapshot(early[0]!);
  const kinds = new Set<string>();
  for (let tick = 0; tick < 40; tick++) {
    if (tick === 20)
      desk.jump('BTC', '99990'); // where the tick is about to change
    else desk.wait(500);
    // Takes one frame a step, so a second difference within the same step would be missed by the
    // copy.
    const data = early.at(-1)!;
    kinds.add(Object.keys(data)[0]!);
    book = applied(book, unpacked(data));
    const read = desk.read('l2Book', { coin: 'BTC', ...(s && { nSigFigs: s }) });
    expect(book.map((side) => side.slice(0, 20))).toEqual(read.levels);
    // Someone who joins late gets a whole book equal to the one kept up by differences since the
    // start.
    if (tick === 30) expect(snapshot(listen(desk, subscription).heard[0]!)).toEqual(book);
  }
  // Both ways of sending a difference, packed (c) and plain (u), must have turned up during the
  // run.
  expect([...kinds].sort()).toEqual(['c', 'u']);
});

test('an account hears at once what happened, and only what is its own', () => {
  const desk = openDesk();
  const { openTrader, read, clock } = desk;
  const [ann, bob] = [openTrader('ann'), openTrader('bob')];
  const user = ann.address;
  // Asks with the address in capitals, its 0x prefix restored, and expects answers under the usual
  // spelling.
  const fills = listen(desk, {
    type: 'userFills',
    user: user.toUpperCase().replace('X', 'x'),
  }).heard;
  const orders = listen(desk, { type: 'orderUpdates', user }).heard;
  const wallet = listen(desk, { type: 'spotState', user }).heard;
  const others = listen(desk, { type: 'userFills', user: bob.address }).heard;

  ann.order([leg()]);
  // No time passes between order and check, so the fill must have come as news and not with a
  // tick.
  expect(fills).toMatchObject([
    { user, isSnapshot: true, fills: [] },
    { user, fills: [{ coin: 'BTC' }] },
  ]);
  expect(fills[1]!.fills).toEqual(read('userFills', { user }));
  expect(orders).toMatchObject([[{ status: 'filled', order: { coin: 'BTC' } }]]);

  const transfer = { amount: '50', toPerp: false, nonce: clock.now + 1 };
  ann.act({ type: 'usdClassTransfer', ...CHAIN, ...transfer });
  // One frame on subscribing and one for the transfer; the order between them sent none.
  expect(wallet).toHaveLength(2);
  expect(wallet[1]).toEqual({ user, ...read('spotClearinghouseState', { user }) });
  // Bob has his opening snapshot and nothing of Ann's trade.
  expect(others).toHaveLength(1);
});

test('a stream ends with its last listener, and an unknown one never begins', () => {
  const desk = openDesk();
  const { heard, end } = listen(desk, { type: 'allMids' });
  end();
  desk.wait(500);
  expect(heard).toHaveLength(1);
  for (const subscription of [
    null,
    { type: 'news' },
    { type: 'bbo', coin: 'NONE' },
    { type: 'bbo' },
  ]) {
    expect(desk.venue.subscribe(subscription, () => {}, desk.clock.now)).toBeNull();
  }
});

function snapshot(data: FullBookData): BookSides {
  if (!('s' in data)) throw new Error('No snapshot');
  return data.s.levels;
}

function unpacked(data: FullBookData): BookDiff {
  if ('u' in data) return data.u;
  if (!('c' in data)) throw new Error('No diff');
  // Undoes the packing from the outside in: base64, raw deflate without a zlib header, JSON.
  return JSON.parse(inflateRawSync(Buffer.from(data.c, 'base64')).toString()) as BookDiff;
}

/**
 * Positions in r refer to the side as it was before this difference, so removals come first. From
 * prices 100, 99, 98 with r = [1] and l setting 98 and 97, the side becomes 100, 98 with its new
 * size, and 97.
 */
function applied(book: BookSides, { l, r }: BookDiff): BookSides {
  const side = (levels: BookLevel[], index: 0 | 1) => {
    const kept = levels.filter((_, position) => !r[index].includes(position));
    for (const { p, s } of l[index]) {
      const known = kept.find(({ px }) => px === p);
      if (known) known.sz = s;
      else kept.push({ px: p, sz: s });
    }
    // Bids fall from the best and asks rise from it; new levels were put at the end and need this
    // to find their place.
    return kept.sort((a, b) => (Number(a.px) - Number(b.px)) * (index === 0 ? -1 : 1));
  };
  return [side(book[0], 0), side(book[1], 1)];
}
