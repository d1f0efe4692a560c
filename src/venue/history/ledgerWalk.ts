import type { AccountInfo } from '../account/accountInfo';
import type { InfoReadOptions } from '../connection/infoReads';
import {
  parseLedgerUpdates,
  parseUserFunding,
  type LedgerUpdate,
  type UserFundingRow,
} from './ledger';

/** A page with fewer rows is the last one. */
export const LEDGER_WALK_PAGE_ROWS = 500;
export const LEDGER_WALK_MAX_PAGES = 20;

export interface HistoryWalk<Row> {
  /** Oldest first. */
  rows: Row[];
  /** False: there are newer rows than these. */
  complete: boolean;
  /** The venue's clock at the first answer. */
  dateHeader: string | null;
}

export type LedgerWalk = HistoryWalk<LedgerUpdate>;

export interface WalkOptions extends InfoReadOptions {
  /** After so many full pages the walk ends where it is. */
  maxPages?: number;
}

/** The whole ledger from a time on, page by page. Fails with any page. */
export const walkLedgerUpdates = walkOf<LedgerUpdate>(
  'userNonFundingLedgerUpdates',
  parseLedgerUpdates,
);

/** The same of what positions have paid and received. */
export const walkUserFunding = walkOf<UserFundingRow>('userFunding', parseUserFunding);

function walkOf<Row extends { time: number }>(type: string, parse: (answer: unknown) => Row[]) {
  return async (
    askAccount: AccountInfo['askAccount'],
    user: string,
    startTime: number,
    { maxPages = LEDGER_WALK_MAX_PAGES, ...options }: WalkOptions = {},
  ): Promise<HistoryWalk<Row>> => {
    const rows: Row[] = [];
    let dateHeader: string | null = null;
    let start = startTime;
    for (let page = 0; page < maxPages; page += 1) {
      const answer = await askAccount({ type, user, startTime: start }, options);
      if (page === 0) dateHeader = answer.headers.get('Date');
      const listed = parse(await answer.json());
      rows.push(...withoutRepeats(listed, rows, start));
      if (listed.length < LEDGER_WALK_PAGE_ROWS) return { rows, complete: true, dateHeader };
      const last = Math.max(...listed.map(({ time }) => time));
      if (last <= start) break;
      start = last;
    }
    return { rows, complete: false, dateHeader };
  };
}

/**
 * A page begins with the moment that ended the one before, so rows of that moment come twice. Only
 * as many equal rows are dropped as were taken: two rows may share their time and hash, and both
 * of them moved money.
 */
function withoutRepeats<Row extends { time: number }>(
  page: readonly Row[],
  taken: readonly Row[],
  start: number,
): Row[] {
  const repeats = taken.filter(({ time }) => time === start).map((row) => JSON.stringify(row));
  return page.filter((row) => {
    const at = row.time === start ? repeats.indexOf(JSON.stringify(row)) : -1;
    if (at >= 0) repeats.splice(at, 1);
    return at < 0;
  });
}
