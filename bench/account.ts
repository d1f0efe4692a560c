import { LIVE_ACCOUNT_READ, UNIFIED_MARGIN_INTERVAL_MS } from '@/venue/account/accountReader';
import { LIVE_POSITIONS_EVERY_MS } from '@/venue/account/dexAccounts';
import { createVenueConnection } from '@/venue/connection/createConnection';
import { VENUE_IP_WEIGHT_PER_MINUTE } from '@/venue/connection/requestBudget';
import { venueInfoWeight, type InfoRequest } from '@/venue/connection/requestWeight';
import type { SocketEvents } from '@/venue/connection/socket';
import { createUserAccount } from '@/venue/createUserAccount';
import { parseUserFills } from '@/venue/history/fills';
import { createOpenOrdersReader } from '@/venue/orders/openOrdersReader';
import { QUIET_ACCOUNT, sentFill } from '@/venue/testing/accountAnswers';
import { createSteppedTime } from '@/venue/testing/steppedTime';
import type { Bench } from './bench';

const benches: Bench[] = [
  { name: 'fills', mark: 2, measure: fills },
  { name: 'quiet-minute', mark: 0.15, measure: quietMinute },
];

export default benches;

const USER = '0xabc';
const DEX = 'xyz';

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

/** The weight of all live reads of an account on which nothing happens, against what is allowed. */
async function quietMinute(): Promise<number> {
  const time = createSteppedTime(Date.UTC(2025, 0, 1));
  let weight = 0;
  globalThis.fetch = async (_, init) => {
    const request = JSON.parse(String(init?.body)) as InfoRequest;
    weight += venueInfoWeight(request, time.now());
    return Response.json(QUIET_ACCOUNT[request.type]);
  };
  let socket!: SocketEvents;
  const connection = createVenueConnection({
    accountInfoUrl: 'http://venue/info',
    marketInfoUrl: 'http://venue/info',
    time,
    openSocket(_, events) {
      socket = events;
      return { send() {}, close() {} };
    },
    isAppActive: () => true,
    metrics: { throttled() {}, pricesShown() {}, chartReady() {} },
  });
  const account = createUserAccount({ connection });
  connection.subscribeUserEvents(USER, () => {});
  socket.opened();
  account.readers.follow({ wallet: USER, laneKey: DEX }, UNIFIED_MARGIN_INTERVAL_MS, () => {});
  createOpenOrdersReader({ user: USER, dexes: [DEX] }, account.openOrders).start();
  time.interval(
    () => void account.fetchPositions(USER, [DEX], LIVE_ACCOUNT_READ),
    LIVE_POSITIONS_EVERY_MS,
  );

  const minutes: number[] = [];
  for (let minute = 0; minute < 10; minute += 1) {
    weight = 0;
    for (let second = 0; second < 60; second += 1) {
      socket.message('{"channel":"pong"}');
      time.advance(1000);
      await new Promise(setImmediate); // the answers of this second
    }
    minutes.push(weight);
  }
  // The first one opens the screens.
  return Math.max(...minutes.slice(1)) / VENUE_IP_WEIGHT_PER_MINUTE;
}
