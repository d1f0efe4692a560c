/*
 * Sets up the client's venue modules with a fake network and a clock moved by hand, and makes the
 * messages of a busy market. Followers are started first, then the sockets are reported open, and
 * only then may `hear` be called. `texts` builds one second of messages and `hear` delivers them
 * while moving the clock. The caller must pass the seconds in the order that it wants them played.
 */
import { createDisplayBook } from '@/venue/book/displayBook';
import { createCandleSeries } from '@/venue/candles/candleSeries';
import { createVenueConnection } from '@/venue/connection/createConnection';
import type { SocketEvents } from '@/venue/connection/socket';
import { createMarket } from '@/venue/createMarket';
import { createSteppedTime } from '@/venue/testing/steppedTime';
import { createTradeFeed } from '@/venue/trades/tradeFeed';

const START = Date.UTC(2025, 0, 1);
const COINS = Array.from({ length: 300 }, (_, index) => `COIN${index}`);
const VISIBLE = COINS.slice(0, 24);

/** In a second a visible coin has 25 messages, and the mids of all coins come twice. */
const MESSAGES = { activeAssetCtx: 10, bbo: 8, trades: 5, candle: 2 } as const;
/**
 * 2 + 25 × 24 = 602. The 25 is the sum of the counts in MESSAGES, so a change there has to be made
 * here too.
 */
export const MESSAGES_PER_SECOND = 2 + 25 * VISIBLE.length;

/** A market list with 24 coins in sight, the first of them open with its book, trades and chart. */
export async function openBusyMarket() {
  const candle = { t: START, o: '1', h: '1', l: '1', c: '1', v: '1' };
  // Replaces fetch for the whole process and does not put it back; every request is answered with
  // the same single candle.
  globalThis.fetch = async () => Response.json([candle]);
  const time = createSteppedTime(START);
  const sockets: SocketEvents[] = [];
  const connection = createVenueConnection({
    accountInfoUrl: 'http://venue/info',
    marketInfoUrl: 'http://venue/info',
    time,
    // Opening a socket only stores its event handlers, through which this module later plays the
    // venue.
    openSocket(_, events) {
      sockets.push(events);
      return { send() {}, close() {} };
    },
    isAppActive: () => false, // no reads but the first of each chart
    metrics: { throttled() {}, pricesShown() {}, chartReady() {} },
  });
  const market = createMarket({ connection, candleServerFor: () => null });
  market.allMids.follow([]);
  VISIBLE.forEach(market.liveMarks.acquireLiveMark);
  const needs = { connection, hold: null };
  // Each of the 24 visible coins gets its own trades, book and candles, so every message made
  // below for a visible coin has a feed started for it.
  for (const coin of VISIBLE) {
    createTradeFeed(coin, 30, needs).start();
    createDisplayBook(coin, { ...market, hold: null }).start();
    createCandleSeries(
      { coin, timeframe: '1m', count: 120 },
      {},
      { ...needs, reads: market.candleReads },
    ).start();
  }
  // A real pause, since the stepped clock stands still until `hear`; it gives the first reads time
  // to finish before the sockets open.
  await new Promise((resolve) => setTimeout(resolve, 100));
  sockets.forEach(({ opened }) => opened());
  return {
    market,
    /** What the venue sends in this second. */
    texts: (second: number) => textsOf(second),
    hear(texts: readonly string[]) {
      // 602 texts move the clock by about 1.66 ms each, one second in all. An empty list leaves
      // the clock where it is.
      const stepMs = 1000 / texts.length;
      for (const text of texts) {
        // All messages arrive on the first socket that was opened, so at least one must exist by
        // now.
        sockets[0]!.message(text);
        time.advance(stepMs);
      }
    },
  };
}

function textsOf(second: number): string[] {
  const at = START + second * 1000;
  const texts: string[] = [];
  const say = (channel: string, data: unknown) => texts.push(JSON.stringify({ channel, data }));
  // Index 3, second 1 and step 2 give (7 + 6) % 50 = 13 hundredths, so 103.13. The cents stay
  // below 50, and neighbouring coins lie exactly 1 apart.
  const price = (index: number, step: number) =>
    (100 + index + ((second * 7 + step * 3) % 50) / 100).toFixed(2);

  // The first half takes the even steps and the second the odd ones. Five trades split into 0, 2,
  // 4 and 1, 3, so none is lost or sent twice.
  for (let half = 0; half < 2; half += 1) {
    say('allMids', {
      mids: Object.fromEntries(COINS.map((coin, index) => [coin, price(index, half)])),
    });
    VISIBLE.forEach((coin, index) => {
      for (let step = half; step < MESSAGES.activeAssetCtx; step += 2) {
        const px = price(index, step);
        say('activeAssetCtx', {
          coin,
          ctx: {
            markPx: px,
            midPx: px,
            oraclePx: px,
            prevDayPx: '99',
            funding: '0.0000125',
            dayNtlVlm: '1234567.89',
            dayBaseVlm: '12345.6',
            openInterest: '4321.0',
            premium: '0.0001',
          },
        });
      }
      for (let step = half; step < MESSAGES.bbo; step += 2) {
        // The ask below uses the next index, which puts it exactly 1 above the bid.
        const px = price(index, step);
        say('bbo', {
          coin,
          time: at + step,
          bbo: [
            { px, sz: '1.5', n: 3 },
            { px: price(index + 1, step), sz: '2.5', n: 4 },
          ],
        });
      }
      for (let step = half; step < MESSAGES.trades; step += 2) {
        // Trade ids do not repeat: second 2, index 3, step 4 give 2034, and index and step
        // together stay below 1000.
        say('trades', [
          {
            coin,
            side: 'B',
            px: price(index, step),
            sz: '0.5',
            time: at + step,
            tid: second * 1000 + index * 10 + step,
            hash: '0x0',
            users: ['0x1', '0x2'],
          },
        ]);
      }
      for (let step = half; step < MESSAGES.candle; step += 2) {
        const px = price(index, step);
        // The candle's start is rounded down to the minute, so all 60 seconds of a minute update
        // one candle: second 75 belongs to the one that starts at second 60.
        say('candle', {
          t: at - (at % 60_000),
          T: at,
          s: coin,
          i: '1m',
          o: px,
          h: px,
          l: px,
          c: px,
          v: '12.5',
          n: 9,
        });
      }
    });
  }
  return texts;
}
