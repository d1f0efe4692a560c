import type { UserFill } from '@/venue/history/fills';
import { FILLS_MAX_ROWS } from '@/venue/history/historyReads';

/** The venue also counts rows that are no trades, such as conversions of dust. */
const LEAST_SHARE_OF_TRADES = 0.9;

/**
 * Since when a list has every trade, in epoch milliseconds. 0: there may be none from before it.
 * @param fills the newest first
 */
export const tradesKnownFrom = (fills: readonly Pick<UserFill, 'time'>[]): number =>
  fills.length > FILLS_MAX_ROWS * LEAST_SHARE_OF_TRADES ? fills.at(-1)!.time : 0;
