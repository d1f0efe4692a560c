import { createVenueConnection } from '@/venue/connection/createConnection';
import { venueInfoWeight, type InfoRequest } from '@/venue/connection/requestWeight';
import type { SocketEvents } from '@/venue/connection/socket';
import type { VenueTime } from '@/venue/connection/time';
import { createUserAccount, type UserAccount } from '@/venue/createUserAccount';
import { createAllMids, type AllMids } from '@/venue/prices/allMids';
import {
  QUIET_ACCOUNT,
  sentClearinghouse,
  sentFill,
  sentOrder,
  sentPosition,
} from '@/venue/testing/accountAnswers';
import { createSteppedTime } from '@/venue/testing/steppedTime';
import type { Bench } from './bench';

/**
 * What screens cost in request weight, of which the venue allows 1200 a minute. The user holds
 * something on every dex. Each screen that reads the venue has its lines here.
 */
const benches: Bench[] = [
  { name: 'quiet-minute', mark: 250, measure: () => quietMinute(tradeTab, 1) },
  { name: 'quiet-minute-nine-dexes', mark: 400, measure: () => quietMinute(tradeTab, 9) },
  { name: 'quiet-minute-spot', mark: 200, measure: () => quietMinute(spotTerminal, 1) },
  { name: 'quiet-minute-assets', mark: 200, measure: () => quietMinute(assetsTab, 1) },
  { name: 'one-order', mark: 40, measure: () => oneOrder(1) },
  { name: 'one-order-nine-dexes', mark: 60, measure: () => oneOrder(9) },
];

export default benches;

const USER = '0xabc';

/** Starts what a screen follows of the venue while it is shown. */
type Screen = (venue: {
  account: UserAccount;
  allMids: AllMids;
  dexes: readonly string[];
  time: VenueTime;
}) => void;

const tradeTab: Screen = ({ account, allMids, dexes }) => {
  account.readers.follow({ wallet: USER, laneKey: dexes.join() }, () => {});
  account.livePositions(USER, dexes).start();
  account.liveOpenOrders({ user: USER, dexes }).start();
  allMids.follow(dexes);
};

const spotTerminal: Screen = ({ account, dexes, time }) => {
  account.readers.follow({ wallet: USER, laneKey: dexes.join() }, () => {});
  account.liveOpenOrders({ user: USER, dexes: [] }).start();
  time.interval(() => void account.fetchSpotMetaAndAssetCtxs().catch(() => {}), 30_000);
  time.interval(() => void account.fetchSpotBalances(USER), 15_000);
};

const assetsTab: Screen = ({ account, dexes, time }) => {
  account.readers.follow({ wallet: USER, laneKey: dexes.join() }, () => {});
  account.readers.followHistory(USER);
  account.livePositions(USER, dexes).start();
  time.interval(() => void account.fetchSpotMetaAndAssetCtxs().catch(() => {}), 30_000);
};

/** While nothing happens. */
async function quietMinute(screen: Screen, builderDexes: number): Promise<number> {
  const { minute } = await show(screen, builderDexes);
  await minute(); // it opens the screen
  return Math.max(await minute(), await minute());
}

const ORDERS = 10;

/** What an order adds: its own look at the kind of account, and the reads that its events cause. */
async function oneOrder(builderDexes: number): Promise<number> {
  const { minute, account, say } = await show(tradeTab, builderDexes);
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

/** Opens a screen at a venue that streams prices and counts what it is asked. */
async function show(screen: Screen, builderDexes: number) {
  const dexes = Array.from({ length: builderDexes }, (_, index) => `d${index + 1}`);
  const time = createSteppedTime(Date.UTC(2025, 0, 1));
  let weight = 0;
  globalThis.fetch = async (_, init) => {
    const request = JSON.parse(String(init?.body)) as InfoRequest;
    weight += venueInfoWeight(request, time.now());
    return Response.json(answerTo(request));
  };
  const sockets: SocketEvents[] = [];
  const connection = createVenueConnection({
    accountInfoUrl: 'http://venue/info',
    marketInfoUrl: 'http://venue/info',
    time,
    openSocket(_, events) {
      queueMicrotask(() => {
        sockets.push(events);
        events.opened();
      });
      return { send() {}, close() {} };
    },
    isAppActive: () => true,
    metrics: { throttled() {}, pricesShown() {}, chartReady() {} },
  });
  const say = (channel: string, data: unknown = null) =>
    sockets.forEach(({ message }) => message(JSON.stringify({ channel, data })));

  const account = createUserAccount({ connection });
  connection.subscribeUserEvents(USER, () => {});
  screen({ account, allMids: createAllMids(connection), dexes, time });
  await answers(); // nothing is said before the sockets stand
  // Until an order there is announced, those of builder dexes have to be read often.
  say('orderUpdates', [{ order: { coin: coinOn(dexes[0]) } }]);

  /** The weight of the next minute. */
  async function minute(play: (second: number) => void = () => {}): Promise<number> {
    weight = 0;
    for (let second = 0; second < 60; second += 1) {
      play(second);
      say('pong');
      for (const dex of ['', ...dexes]) say('allMids', { mids: { [coinOn(dex)]: '1' } });
      time.advance(1000);
      await answers();
    }
    return weight;
  }

  return { account, minute, say };
}

const answers = () => new Promise(setImmediate);

const coinOn = (dex: unknown) => (dex ? `${String(dex)}:ONE` : 'BTC');

function answerTo({ type, dex }: InfoRequest): unknown {
  const coin = coinOn(dex);
  switch (type) {
    case 'allMids':
      return { [coin]: '1' };
    case 'clearinghouseState':
      return sentClearinghouse([sentPosition({ coin })]);
    case 'frontendOpenOrders':
      return [sentOrder({ coin })];
    default:
      return QUIET_ACCOUNT[type];
  }
}
