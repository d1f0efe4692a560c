/*
 * Keeps the live subscriptions of a World and writes their frames. Equal subscriptions share one
 * topic, which says what a newcomer gets first, what follows on a tick and what follows on news of
 * its user. The caller drives it: publishTick after the ticks and publishNews after changes to
 * accounts; nothing here runs on a timer. Market topics read the book, trades or candles, and user
 * topics read the account or pass on the news gathered in world.news.
 */
import type { Addr } from '@contract/notation';
import type { Streams, StreamType, Subscription, Trade, TwapState } from '@contract/venue';
import { address, MISFIT, oneOf, optional, record, text, type Shape } from '../requests/shape';
import { twapState } from '../trading/twap';
import { bookAt, bookSides, fmtLevel } from '../world/book';
import { candleFrom, INTERVALS, openingOf } from '../world/candles';
import { isSpot, timeOfTick, type Market } from '../world/markets';
import { recentTrades, tradesOfTicks } from '../world/trades';
import type { World } from '../world/world';
import { spotBalances } from './accountAnswers';
import { createBookStream } from './bookStream';
import { assetCtx } from './figures';
import { accountOrBlank, allMids } from './info';
import { onChange, repeated, type Push, type Topic } from './topic';

const BOOK_LEVELS = 20;
/**
 * Limits the opening snapshot of fills; later frames carry the new fills alone.
 */
const SNAPSHOT_FILLS = 2_000;

export interface StreamServer {
  /** Null: no such subscription. */
  subscribe(subscription: unknown, push: Push): (() => void) | null;
  /** After every tick. */
  publishTick(): void;
  /** After everything that may have changed an account. */
  publishNews(): void;
}

export function createStreams(world: World): StreamServer {
  // Keyed by the text of the checked subscription. The user is kept beside the topic so that
  // publishNews can find whose news it wants; it is null for market topics.
  const topics = new Map<string, { topic: Topic; user: Addr | null; pushes: Set<Push> }>();

  // The frames are made before this is called, so all subscribers get the same text and it is
  // written once.
  const send = (pushes: Set<Push>, frames: string[]) => {
    for (const push of pushes) for (const text of frames) push(text);
  };

  return {
    subscribe(subscription, push) {
      const wanted = readSubscription(subscription);
      if (!wanted) return null;
      const key = JSON.stringify(wanted);
      let entry = topics.get(key);
      if (!entry) {
        // An unknown coin is found out here, before anything is stored, so a refused subscription
        // leaves no entry behind.
        const topic = openTopic(world, wanted);
        if (!topic) return null;
        entry = { topic, user: 'user' in wanted ? wanted.user : null, pushes: new Set() };
        topics.set(key, entry);
      }
      const { pushes, topic } = entry;
      // The newcomer alone gets the opening frames, then joins the others for what follows.
      for (const text of topic.first()) push(text);
      pushes.add(push);
      return () => {
        pushes.delete(push);
        // The last one out removes the topic. Comparing the sets matters if this function is
        // called twice: by then a new topic may stand under the same key, and it must stay.
        if (pushes.size === 0 && topics.get(key)?.pushes === pushes) topics.delete(key);
      };
    },

    publishTick() {
      // Topics without next, such as orderUpdates and userFills, are left out of ticks and wait
      // for news.
      for (const { topic, pushes } of topics.values()) if (topic.next) send(pushes, topic.next());
    },

    publishNews() {
      if (world.news.size === 0) return;
      for (const { topic, user, pushes } of topics.values()) {
        const news = user && world.news.get(user);
        if (news && topic.happened) send(pushes, topic.happened(news));
      }
      // Cleared after the topics have read it, and also for users nobody listens to; otherwise the
      // same fills would go out again next time.
      world.news.clear();
    },
  };
}

const user = { user: address };
const coin = { coin: text };

const asks: { [T in StreamType]: Shape<Subscription<T>> } = {
  allMids: asked('allMids', { dex: optional(text) }),
  activeAssetCtx: asked('activeAssetCtx', coin),
  bbo: asked('bbo', coin),
  l2Book: asked('l2Book', coin),
  l2: asked('l2', { c: text, s: optional(oneOf(2, 3, 4, 5)) }),
  trades: asked('trades', coin),
  candle: asked('candle', { ...coin, interval: oneOf(...INTERVALS) }),
  orderUpdates: asked('orderUpdates', user),
  userFills: asked('userFills', user),
  spotState: asked('spotState', user),
  twapStates: asked('twapStates', { ...user, dex: text }),
  userTwapHistory: asked('userTwapHistory', user),
  userTwapSliceFills: asked('userTwapSliceFills', user),
};

/**
 * Fixes the type as a literal beside the given fields. As the cast hides them from the compiler,
 * the fields must match the contract by care.
 */
function asked<T extends StreamType>(type: T, fields: object): Shape<Subscription<T>> {
  return record({ type: oneOf(type), ...fields }) as unknown as Shape<Subscription<T>>;
}

function readSubscription(value: unknown): Subscription | null {
  const type = (value as { type?: unknown } | null)?.type;
  // Inherited names such as "constructor" must not pass for a stream, hence the test for own keys.
  if (typeof type !== 'string' || !Object.hasOwn(asks, type)) return null;
  const wanted = (asks[type as StreamType] as Shape<Subscription>)(value);
  return wanted === MISFIT ? null : wanted;
}

/** Null: no such coin. */
function openTopic(world: World, wanted: Subscription): Topic | null {
  // User streams need no coin, and allMids has at most a dex; both are settled before the coin is
  // looked up below.
  if ('user' in wanted) return userTopic(world, wanted);
  if (wanted.type === 'allMids') {
    return repeated(() => frame('allMids', { mids: allMids(world.markets, wanted.dex ?? '') }));
  }
  // The l2 stream names its coin c, the others coin.
  const market = world.markets.byCoin.get(wanted.type === 'l2' ? wanted.c : wanted.coin);
  return market ? marketTopic(world, market, wanted) : null;
}

type Of<T extends StreamType> = Subscription<T>;

function marketTopic(
  { markets }: World,
  market: Market,
  wanted: Of<'activeAssetCtx' | 'bbo' | 'l2Book' | 'l2' | 'trades' | 'candle'>,
): Topic {
  const { coin } = market;
  switch (wanted.type) {
    case 'activeAssetCtx': {
      const channel = isSpot(market) ? 'activeSpotAssetCtx' : 'activeAssetCtx';
      return repeated(() => frame(channel, { coin, ctx: assetCtx(markets, market) }));
    }
    case 'bbo':
      return repeated(() => {
        const { bids, asks } = bookAt(market, markets.tick);
        // An empty side has no best level and is sent as null.
        const [bid, ask] = [bids[0] ?? null, asks[0] ?? null];
        return frame('bbo', {
          coin,
          time: timeOfTick(markets, markets.tick),
          bbo: [bid && fmtLevel(bid), ask && fmtLevel(ask)],
        });
      });
    case 'l2Book':
      return repeated(() =>
        frame('l2Book', {
          coin,
          time: timeOfTick(markets, markets.tick),
          levels: bookSides(bookAt(market, markets.tick), BOOK_LEVELS),
        }),
      );
    case 'l2':
      return createBookStream(markets, market, wanted.s);
    case 'trades': {
      // The last tick whose trades went out. It belongs to the topic, not to a subscriber, so all
      // share one position on the tape.
      let told = markets.tick;
      const tape = (trades: Trade[]) =>
        frame(
          'trades',
          trades.map((trade) => ({ coin, ...trade })),
        );
      return {
        first: () => [tape(recentTrades(markets, market))],
        next() {
          // Asks for the whole stretch since the last telling. If told is 40 and the tick has
          // moved on to 43, the trades in between go out together; without trades no frame is
          // sent.
          const trades = tradesOfTicks(markets, market, told, markets.tick);
          told = markets.tick;
          return trades.length ? [tape(trades)] : [];
        },
      };
    }
    case 'candle': {
      const { interval } = wanted;
      // Gives a list, empty if there is no candle for this opening, so that the callers can simply
      // join the results.
      const bar = (open: number) => {
        const candle = candleFrom(markets, market, interval, open);
        return candle ? [frame('candle', { s: coin, i: interval, ...candle })] : [];
      };
      const current = () => openingOf(interval, timeOfTick(markets, markets.tick));
      let open = current();
      return {
        // Works out the current opening without storing it. Were open moved on here, a newcomer
        // could make the others miss the last word on the candle that just ended.
        first: () => bar(current()),
        next() {
          const before = open;
          open = current();
          // The last tick of a candle is known to nobody until it is told once more.
          return before === open ? bar(open) : [...bar(before), ...bar(open)];
        },
      };
    }
  }
}

function userTopic(world: World, wanted: Extract<Subscription, { user: Addr }>): Topic {
  const { user } = wanted;
  // Looked up afresh at each use, because an address unknown when the topic opened may get an
  // account later.
  const account = () => accountOrBlank(world, user);
  switch (wanted.type) {
    case 'orderUpdates':
      return {
        // Nothing to start with: order updates tell of changes, not of what already stands.
        first: () => [],
        happened: ({ orders }) => (orders.length ? [frame('orderUpdates', orders)] : []),
      };
    case 'userFills':
      return {
        first: () => {
          // Copied by the slice before it is reversed, so the account's list keeps its order.
          const fills = account().fills.slice(-SNAPSHOT_FILLS).reverse();
          return [frame('userFills', { user, isSnapshot: true, fills })];
        },
        happened: ({ fills }) => (fills.length ? [frame('userFills', { user, fills })] : []),
      };
    case 'userTwapHistory':
      return {
        first: () => {
          // The spread copies the list, since reverse would turn the account's own history round.
          const history = [...account().twapHistory].reverse();
          return [frame('userTwapHistory', { user, isSnapshot: true, history })];
        },
        happened: ({ twaps }) =>
          twaps.length ? [frame('userTwapHistory', { user, history: twaps })] : [],
      };
    case 'userTwapSliceFills':
      return {
        first: () => {
          const twapSliceFills = [...account().sliceFills].reverse();
          return [frame('userTwapSliceFills', { user, isSnapshot: true, twapSliceFills })];
        },
        happened: ({ slices }) =>
          slices.length ? [frame('userTwapSliceFills', { user, twapSliceFills: slices })] : [],
      };
    case 'spotState':
      // Compared as text on ticks and on news alike, so balances go out whenever they read
      // differently, whatever changed them.
      return onChange(() => frame('spotState', { user, balances: spotBalances(world, account()) }));
    case 'twapStates': {
      const { dex } = wanted;
      return onChange(() => {
        const states = [...account().twaps.values()]
          .filter(({ coin }) => world.markets.byCoin.get(coin)?.dex === dex)
          .map((twap): [number, TwapState] => [twap.id, twapState(twap)]);
        return frame('twapStates', { user, dex, states });
      });
    }
  }
}

/**
 * Maps each channel to its data. The channel, not the stream type, is the key, because
 * activeAssetCtx speaks on one of two channels depending on the market.
 */
type Channels = { [T in StreamType as Streams[T]['channel']]: Streams[T]['data'] };

const frame = <C extends keyof Channels>(channel: C, data: Channels[C]): string =>
  JSON.stringify({ channel, data });
