import { hlCoin } from '@/lib/venueCoin';
import { readMark } from '@/trade/placing/readOpenSize';
import { connection } from '@/venue/connection/connection';
import { liveMarkOf } from '@/venue/market';
import { priceToClose } from './priceToClose';

/**
 * The mark by which the venue values a position: by the stream, or asked for when that is silent.
 * @param otherwise the price to go by while the stream has told no mark
 */
export function markNow(wallet = '', symbol: string, otherwise = 0): Promise<number> {
  const coin = hlCoin(symbol);
  const told = liveMarkOf(coin) ?? otherwise;
  return priceToClose(told, connection.marketFeedSilentMs(coin), () => readMark(wallet, symbol));
}
