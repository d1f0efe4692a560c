import type { AccountInfo } from '../account/accountInfo';
import type { InfoReadOptions } from '../connection/infoReads';
import { parseLedgerUpdates, type LedgerUpdate } from './ledger';

/** A page with fewer rows is the last one. */
export const LEDGER_WALK_PAGE_ROWS = 500;
export const LEDGER_WALK_MAX_PAGES = 20;

export interface LedgerWalk {
  /** Oldest first. */
  rows: LedgerUpdate[];
  /** False: there are newer rows than these. */
  complete: boolean;
  /** The venue's clock at the first answer. */
  dateHeader: string | null;
}

/** The whole ledger from a time on, page by page. Fails with any page. */
export async function walkLedgerUpdates(
  askAccount: AccountInfo['askAccount'],
  user: string,
  startTime: number,
  options?: InfoReadOptions,
): Promise<LedgerWalk> {
  const rows: LedgerUpdate[] = [];
  let dateHeader: string | null = null;
  let start = startTime;
  for (let page = 0; page < LEDGER_WALK_MAX_PAGES; page += 1) {
    const request = { type: 'userNonFundingLedgerUpdates', user, startTime: start };
    const answer = await askAccount(request, options);
    if (page === 0) dateHeader = answer.headers.get('Date');
    const updates = parseLedgerUpdates(await answer.json());
    rows.push(...withoutRepeats(updates, rows, start));
    if (updates.length < LEDGER_WALK_PAGE_ROWS) return { rows, complete: true, dateHeader };
    const last = Math.max(...updates.map(({ time }) => time));
    if (last <= start) break;
    start = last;
  }
  return { rows, complete: false, dateHeader };
}

/**
 * A page begins with the moment that ended the one before, so rows of that moment come twice. Only
 * as many equal rows are dropped as were taken: two rows may share their time and hash, and both
 * of them moved money.
 */
function withoutRepeats(
  page: readonly LedgerUpdate[],
  taken: readonly LedgerUpdate[],
  start: number,
): LedgerUpdate[] {
  const repeats = taken.filter(({ time }) => time === start).map((row) => JSON.stringify(row));
  return page.filter((row) => {
    const at = row.time === start ? repeats.indexOf(JSON.stringify(row)) : -1;
    if (at >= 0) repeats.splice(at, 1);
    return at < 0;
  });
}
