import { createLiveBooks, type LiveBooks } from './book/liveBooks';
import { createCandleReads, type CandleReads, type CandleReadsNeeds } from './candles/candleReads';
import { createFundingHistory, type FetchFundingHistory } from './candles/fundingHistory';
import { createAllMids, type AllMids } from './prices/allMids';
import { createLiveMarks, LIVE_MARK_FRESH_MS, type LiveMarks } from './prices/liveMarks';
import { OnScreenCoins } from './screen/onScreenCoins';

/** What all screens share of the venue's market data. */
export interface VenueMarket extends LiveBooks {
  connection: CandleReadsNeeds['connection'];
  candleReads: CandleReads;
  fetchFundingHistory: FetchFundingHistory;
  allMids: AllMids;
  liveMarks: LiveMarks;
  onScreenCoins: OnScreenCoins;
  /** The coin's mid price, at most 15 seconds old, or 0. */
  peekMid(coin: string): number;
}

export function createMarket(needs: CandleReadsNeeds): VenueMarket {
  const { connection } = needs;
  const allMids = createAllMids(connection);
  const liveMarks = createLiveMarks(connection);
  const onScreenCoins = new OnScreenCoins({
    time: connection.time,
    acquire: liveMarks.acquireLiveMark,
    release: liveMarks.releaseLiveMark,
  });
  return {
    connection,
    ...createLiveBooks(connection),
    candleReads: createCandleReads(needs),
    fetchFundingHistory: createFundingHistory(connection),
    allMids,
    liveMarks,
    onScreenCoins,
    peekMid: (coin) => liveMarks.freshMid(coin) ?? allMids.recentMid(coin, LIVE_MARK_FRESH_MS) ?? 0,
  };
}
