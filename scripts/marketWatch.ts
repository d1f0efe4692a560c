import { dexOf, isVenueSpotCoin } from '@/lib/venueCoin';
import { createDisplayBook } from '@/venue/book/displayBook';
import { createCandleSeries } from '@/venue/candles/candleSeries';
import type { LaneState } from '@/venue/connection/lane';
import type { VenueTime } from '@/venue/connection/time';
import { createMarket, type VenueMarket } from '@/venue/createMarket';
import { createAssetCtx } from '@/venue/prices/assetCtx';
import { createTradeFeed } from '@/venue/trades/tradeFeed';
import { connectVenue } from './venueConnection';

/** Silence that is worth a line. The venue sends something every half second. */
const SILENT_MS = 3000;

/** What the app's own live objects know of one coin at this moment. Unknown figures are absent. */
export interface MarketFigures {
  coin: string;
  mark?: number;
  mid?: number;
  bid?: number;
  ask?: number;
  trade?: number;
  candle?: { open: number; high: number; low: number; close: number };
}

export interface MarketWatch {
  readonly market: VenueMarket;
  figures(): MarketFigures[];
  /** What became of the connections and of the reads since the last call, in words. */
  news(): string[];
  end(): void;
}

/** Follows coins at the venue of this address, with the same objects that stand behind the screens. */
export function watchMarkets(
  origin: string,
  coins: readonly string[],
  time?: VenueTime,
): MarketWatch {
  const connection = connectVenue(origin, time);
  const market = createMarket({ connection, candleServerFor: () => null });
  const endings = [
    market.allMids.follow(coins.map(dexOf).filter((dex) => dex !== null)),
    market.allMids.followSpot(),
  ];
  const watched = coins.map((coin) => {
    const { figures, end } = watchCoin(market, coin);
    endings.push(end);
    return figures;
  });
  const readsNews: string[] = [];
  endings.push(
    connection.subscribeVenueBudget(() => {
      const until = connection.venueBackoffUntil();
      readsNews.push(
        until > 0
          ? `reads are held for ${Math.round((until - connection.time.now()) / 1000)} s: the venue asked for patience`
          : 'reads go out again',
      );
    }),
  );
  const laneNews = createLaneNews();

  return {
    market,
    figures: () => watched.map((figures) => figures()),
    news: () => [
      ...readsNews.splice(0),
      ...[...connection.lanes().values()].flatMap((lane) => laneNews(lane.name, lane.debugState())),
    ],
    end: () => endings.forEach((end) => end()),
  };
}

function watchCoin(market: VenueMarket, coin: string) {
  const { connection, allMids, candleReads } = market;
  const context = createAssetCtx(coin, { connection, hold: null });
  const book = createDisplayBook(coin, { ...market, priority: 'essential', hold: null });
  const trades = createTradeFeed(coin, 1, { connection, hold: null });
  const candles = createCandleSeries(
    { coin, timeframe: '1m', count: 2 },
    {},
    { connection, reads: candleReads, hold: null },
  );
  const endings = [context, book, trades, candles].map((live) => live.start());
  const mids = isVenueSpotCoin(coin) ? allMids.spotMids : allMids.mids;

  return {
    figures(): MarketFigures {
      const levels = book.state.getState();
      return {
        coin,
        mark: context.state.getState()?.markPx,
        mid: mids.getState().get(coin),
        bid: levels?.bids[0]?.price,
        ask: levels?.asks[0]?.price,
        trade: trades.state.getState()[0]?.price,
        candle: candles.state.getState().candles.at(-1),
      };
    },
    end: () => endings.forEach((end) => end()),
  };
}

/** Turns the state of a connection into a line when it has changed. */
function createLaneNews() {
  const last = new Map<string, string>();
  return (name: string, { open, silentMs }: LaneState): string[] => {
    const state = !open ? 'closed' : (silentMs ?? 0) > SILENT_MS ? 'silent' : 'open';
    const before = last.get(name) ?? 'closed';
    last.set(name, state);
    return state === before ? [] : [`connection ${name} is ${state}`];
  };
}
