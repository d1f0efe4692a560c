import { createStore } from 'zustand/vanilla';
import type { SpotHolding } from '@/spot/holdings/spotHoldings';
import type { AccountHistory, AccountSnapshot } from '@/venue/account/accountSnapshot';
import type { ReadableStore } from '@/venue/live';
import type { TodayBasis } from './todayBasis';

/** Which time lies between the venue's last sample before midnight and that midnight. */
export interface TodayProbe {
  /** Epoch milliseconds, as all three. */
  sampleMs: number;
  dayStartMs: number;
  /** The newest sample. */
  newestMs: number;
  /** What the perpetuals have earned from the first to the newest; null when it is not known. */
  perpCurve: string | null;
}

/** All that a judgement starts from. */
export interface TodayCase {
  wallet: string;
  probe: TodayProbe;
  history: AccountHistory;
  snapshot: AccountSnapshot;
  holdings: readonly SpotHolding[];
}

export interface BasisEntry {
  /** The builder dexes that were read for it. */
  lanes: readonly string[];
  state: { status: 'pending' } | { status: 'done'; result: TodayBasis } | { status: 'failed' };
  /** While a judgement is looked at again, it stays. */
  rejudging: boolean;
  /** Epoch milliseconds. */
  failedAt: number;
  fails: number;
  /** When the history was asked for on which it rests. */
  judgedOn: number;
}

export interface TodayJudge {
  /** By `caseKey`. */
  entries: ReadableStore<ReadonlyMap<string, BasisEntry>>;
  /** Judges if that is due. Any number of screens may ask at any time. */
  consider(todayCase: TodayCase): void;
  /** For the next person; what is on its way is dropped. */
  forget(): void;
}

interface TodayJudgeNeeds {
  now(): number;
  read(todayCase: TodayCase): Promise<TodayBasis>;
  /** Told of each judgement. */
  onJudged(todayCase: TodayCase, basis: TodayBasis): void;
}

const LONGEST_WAIT_MS = 900_000;
const FIRST_WAIT_MS = 30_000;

export const basisRetryAfter = (fails: number): number =>
  Math.min(LONGEST_WAIT_MS, FIRST_WAIT_MS * 2 ** Math.max(0, fails - 1));

export const caseKey = (wallet: string, { sampleMs, dayStartMs }: TodayProbe): string =>
  `${wallet}|${sampleMs}|${dayStartMs}`;

/** Settles once for all screens how much of today's figure belongs to yesterday. */
export function createTodayJudge({ now, read, onJudged }: TodayJudgeNeeds): TodayJudge {
  const entries = createStore<ReadonlyMap<string, BasisEntry>>(() => new Map());
  const publish = (key: string, entry: BasisEntry) =>
    entries.setState(new Map(entries.getState()).set(key, entry), true);

  async function judge(key: string, todayCase: TodayCase, last: BasisEntry | undefined) {
    const { history, snapshot } = todayCase;
    const isKept = last?.state.status === 'done';
    const common = { lanes: snapshot.lanes, judgedOn: history.asked, rejudging: false };
    const begun: BasisEntry = {
      ...common,
      state: isKept ? last.state : { status: 'pending' },
      rejudging: isKept,
      fails: last?.fails ?? 0,
      failedAt: last?.failedAt ?? 0,
    };
    publish(key, begun);
    /** Somebody else may be signed in by now. */
    const isWanted = () => entries.getState().get(key) === begun;
    const setback = () => ({ fails: begun.fails + 1, failedAt: now() });
    try {
      const result = await read(todayCase);
      if (!isWanted()) return;
      onJudged(todayCase, result);
      const outcome = mayBeSettledLater(result) ? setback() : { fails: 0, failedAt: 0 };
      publish(key, { ...common, state: { status: 'done', result }, ...outcome });
    } catch {
      if (!isWanted()) return;
      publish(key, { ...common, state: isKept ? begun.state : { status: 'failed' }, ...setback() });
    }
  }

  return {
    entries,
    consider(todayCase) {
      const key = caseKey(todayCase.wallet, todayCase.probe);
      const entry = entries.getState().get(key);
      if (!entry || isDue(entry, todayCase, now())) void judge(key, todayCase, entry);
    },
    forget: () => entries.setState(new Map(), true),
  };
}

const mayBeSettledLater = ({ perps }: TodayBasis): boolean => !perps.exact && perps.again;

/** The next history is likely to settle it: until then nothing is shown as final. */
export const isFirstAgain = ({ state, fails }: BasisEntry): boolean =>
  fails === 1 && state.status === 'done' && mayBeSettledLater(state.result);

function isDue(entry: BasisEntry, { history, snapshot }: TodayCase, now: number): boolean {
  const { state, rejudging, fails, failedAt, judgedOn, lanes } = entry;
  if (state.status === 'pending' || rejudging) return false;
  if (fails > 0) {
    if (history.asked === judgedOn) return false;
    return isFirstAgain(entry) || now - failedAt >= basisRetryAfter(fails);
  }
  if (!snapshot.lanes.every((lane) => lanes.includes(lane))) return true;
  const perps = state.status === 'done' && state.result.perps;
  const wasOpen = perps && perps.exact && perps.how === 'flat-at-midnight' && perps.open;
  return wasOpen && history.positionsAtRead?.length === 0;
}
