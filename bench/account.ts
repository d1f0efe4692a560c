import { createVenueConnection } from '@/venue/connection/createConnection';
import { venueInfoWeight, type InfoRequest } from '@/venue/connection/requestWeight';
import type { SocketEvents } from '@/venue/connection/socket';
import { createUserAccount } from '@/venue/createUserAccount';
import { parseUserFills } from '@/venue/history/fills';
import { createAllMids } from '@/venue/prices/allMids';
import {
  QUIET_ACCOUNT,
  sentClearinghouse,
  sentFill,
  sentOrder,
  sentPosition,
} from '@/venue/testing/accountAnswers';
import { createSteppedTime } from '@/venue/testing/steppedTime';
import type { Bench } from './bench';

const benches: Bench[] = [
  { name: 'fills', mark: 2, measure: fills },
  // Request weight, of which the venue allows 1200 a minute. The user holds something on each dex.
  { name: 'quiet-minute', mark: 250, measure: () => quietMinute(1) },
  { name: 'quiet-minute-nine-dexes', mark: 400, measure: () => quietMinute(9) },
  { name: 'one-order', mark: 40, measure: () => oneOrder(1) },
  { name: 'one-order-nine-dexes', mark: 60, measure: () => oneOrder(9) },
];

export default benches;

const USER = '0xabc';

/** From the text of an answer to checked records, against nothing but parsing it. */
function fills(): number {
  const text = JSON.stringify(
    Array.from({ length: 2000 }, (_, index) =>
      sentFill({ px: String(90_000 + index), tid: index + 1, hash: `0x${'ab'.repeat(32)}` }),
    ),
  );
  const read: number[] = [];
  const parsed: number[] = [];
  for (let round = 0; round < 300; round += 1) {
    read.push(timed(() => parseUserFills(JSON.parse(text), USER)));
    parsed.push(timed(() => JSON.parse(text)));
  }
  return Math.min(...read) / Math.min(...parsed);
}

function timed(run: () => void): number {
  const start = performance.now();
  run();
  return performance.now() - start;
}

/** All that the Trade tab reads in a minute in which nothing happens. */
async function quietMinute(builderDexes: number): Promise<number> {
  const { minute } = openTradeTab(builderDexes);
  await minute(); // it opens the screen
  return Math.max(await minute(), await minute());
}

const ORDERS = 10;

/** What an order adds: its own look at the kind of account, and the reads that its events cause. */
async function oneOrder(builderDexes: number): Promise<number> {
  const { minute, account, say } = openTradeTab(builderDexes);
  await minute();
  const quiet = await minute();
  const busy = await minute((second) => {
    if (second % (60 / ORDERS) !== 0) return;
    void account.resolveAccountMode(USER);
    say('orderUpdates', [{ order: { coin: 'BTC' }, status: 'filled' }]);
    say('userFills', { user: USER, fills: [sentFill()] });
    account.dropDexAccountSnapshot(USER, '');
  });
  return (busy - quiet) / ORDERS;
}

function openTradeTab(builderDexes: number) {
  const dexes = Array.from({ length: builderDexes }, (_, index) => `d${index + 1}`);
  const coinOf = (dex: unknown) => (dex ? `${String(dex)}:ONE` : 'BTC');
  const time = createSteppedTime(Date.UTC(2025, 0, 1));
  let weight = 0;
  globalThis.fetch = async (_, init) => {
    const request = JSON.parse(String(init?.body)) as InfoRequest;
    weight += venueInfoWeight(request, time.now());
    const coin = coinOf(request.dex);
    if (request.type === 'allMids') return Response.json({ [coin]: '1' });
    if (request.type === 'clearinghouseState') {
      return Response.json(sentClearinghouse([sentPosition({ coin })]));
    }
    if (request.type === 'frontendOpenOrders') return Response.json([sentOrder({ coin })]);
    return Response.json(QUIET_ACCOUNT[request.type]);
  };
  const sockets: SocketEvents[] = [];
  const connection = createVenueConnection({
    accountInfoUrl: 'http://venue/info',
    marketInfoUrl: 'http://venue/info',
    time,
    openSocket(_, events) {
      sockets.push(events);
      return { send() {}, close() {} };
    },
    isAppActive: () => true,
    metrics: { throttled() {}, pricesShown() {}, chartReady() {} },
  });
  const say = (channel: string, data: unknown = null) =>
    sockets.forEach(({ message }) => message(JSON.stringify({ channel, data })));

  const account = createUserAccount({ connection });
  connection.subscribeUserEvents(USER, () => {});
  account.readers.follow({ wallet: USER, laneKey: dexes.join() }, () => {});
  account.liveOpenOrders({ user: USER, dexes }).start();
  account.livePositions(USER, dexes).start();
  createAllMids(connection).follow(dexes);
  // Until the first order is announced there, orders of builder dexes have to be read often.
  const announceDexes = () => say('orderUpdates', [{ order: { coin: coinOf(dexes[0]) } }]);

  /** The weight of the next minute. */
  async function minute(play: (second: number) => void = () => {}): Promise<number> {
    weight = 0;
    for (let second = 0; second < 60; second += 1) {
      play(second);
      say('pong');
      for (const dex of ['', ...dexes]) say('allMids', { mids: { [coinOf(dex)]: '1' } });
      time.advance(1000);
      await new Promise(setImmediate); // the answers of this second
    }
    return weight;
  }

  queueMicrotask(() => {
    sockets.forEach(({ opened }) => opened());
    announceDexes();
  });
  return { account, minute, say };
}
