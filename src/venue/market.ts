import { env, HL_INFO_URL } from '@/settings/hosts';
import { candleServerBase } from './candles/candleServer';
import { chartDebugSnapshot as snapshotOf } from './candles/chartDebugSnapshot';
import { connection } from './connection/connection';
import { createMarket } from './createMarket';

/** The app's one set of live market data. */
export const market = createMarket({
  connection,
  candleServerFor: (infoUrl) => candleServerBase(env.apiBaseUrl, HL_INFO_URL, infoUrl),
});

export const { fetchFundingHistory, onScreenCoins, peekMid } = market;
export const { fetchCandlesBefore, prefetchCandles } = market.candleReads;
export const { acquireLiveMark, releaseLiveMark } = market.liveMarks;

/** Of a coin that a screen follows; undefined without a fresh one. */
export const liveMarkOf = (coin: string): number | undefined =>
  market.liveMarks.prices.getState().marks.get(coin);

/** True when spot prices and the user's balances come from the same network. */
export const spotMidsCoherentWithAccount = (): boolean => !connection.hasSpotRouting;

export const chartDebugSnapshot = (coin: string) =>
  snapshotOf(coin, connection, market.candleReads);
