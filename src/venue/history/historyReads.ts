import type { AccountInfo } from '../account/accountInfo';
import type { InfoReadOptions } from '../connection/infoReads';
import { parseUserFills } from './fills';
import { parseHistoricalOrders } from './historicalOrders';
import { parseLedgerUpdates, parseUserFunding } from './ledger';
import { walkLedgerUpdates, walkUserFunding, type WalkOptions } from './ledgerWalk';
import { parseTwapHistory, parseUserTwapSliceFills } from './twap';

/** With fewer rows than this an answer by time is complete. */
export const FILLS_MAX_ROWS = 2000;
/** So many changes of orders the venue tells. */
export const ORDER_CHANGES_MAX_ROWS = 2000;

/** What the user has done. Start times are epoch milliseconds. */
export const createHistoryReads = ({ askAccount, postAccountInfo, userRead }: AccountInfo) => ({
  /** The newest 2000, the newest first. */
  fetchUserFillsHistory: userRead('userFills', parseUserFills),
  /** The oldest first: where they are not complete, the newest are missing. */
  async fetchUserFillsSince(user: string, startTime: number, options?: InfoReadOptions) {
    const answer = await postAccountInfo({ type: 'userFillsByTime', user, startTime }, options);
    const fills = parseUserFills(answer, user);
    // By what was sent: a row that is no trade has taken the place of one all the same.
    return { fills, complete: (answer as unknown[]).length < FILLS_MAX_ROWS };
  },
  /** 500 rows at most, the oldest first; `walkUserFunding` reads them all. */
  fetchUserFunding: async (user: string, startTime: number) =>
    parseUserFunding(await postAccountInfo({ type: 'userFunding', user, startTime })),
  /** 500 rows at most, the oldest first; `walkLedgerUpdates` reads them all. */
  async fetchLedgerUpdates(user: string, startTime: number) {
    const request = { type: 'userNonFundingLedgerUpdates', user, startTime };
    return parseLedgerUpdates(await postAccountInfo(request));
  },
  walkLedgerUpdates: (user: string, startTime: number, options?: WalkOptions) =>
    walkLedgerUpdates(askAccount, user, startTime, options),
  walkUserFunding: (user: string, startTime: number, options?: WalkOptions) =>
    walkUserFunding(askAccount, user, startTime, options),
  fetchHistoricalOrders: userRead('historicalOrders', parseHistoricalOrders),
  fetchTwapHistory: userRead('twapHistory', parseTwapHistory),
  fetchUserTwapSliceFills: userRead('userTwapSliceFills', parseUserTwapSliceFills),
});
