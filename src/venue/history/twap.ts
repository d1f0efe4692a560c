import type { Side, TwapHistory } from '@contract/venue';
import { isFlag, isOneOf, isString, isText, maybe, recordOf } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { isPositiveInteger } from '@/lib/wholeNumber';
import { isAmount, isIndex, isSide, readableRows } from '../answers';
import { parseUserFills, type UserFill } from './fills';

/** An order that the venue places in slices over a time. */
export interface TwapState {
  twapId: number;
  coin: string;
  side: Side;
  sz: number;
  executedSz: number;
  /** In USDC. */
  executedNtl: number;
  minutes: number;
  reduceOnly: boolean;
  randomize: boolean;
  /** When it began, in epoch milliseconds. */
  timestamp: number;
}

export interface TwapHistoryRow {
  state: TwapState;
  /** "other": in a word that is newer than this app. */
  status: TwapHistory['status']['status'] | 'other';
  /** Empty where the venue gives no reason. */
  description: string;
  /** When it came to that, in epoch SECONDS. */
  time: number;
}

export interface TwapSliceFill {
  twapId: number;
  fill: UserFill;
}

/*
 * The functions for single records answer null for what cannot be read: lists and streams skip it.
 */

export function twapStateOf(state: unknown, twapId: unknown): TwapState | null {
  if (!isIndex(twapId) || !isSentState(state)) return null;
  const { coin, side, sz, executedSz, executedNtl, minutes, reduceOnly, randomize, timestamp } =
    state;
  return {
    twapId,
    coin,
    side,
    sz: Number(sz),
    executedSz: Number(executedSz),
    executedNtl: Number(executedNtl),
    minutes,
    reduceOnly,
    randomize,
    timestamp,
  };
}

/** "preId": the venue has not given the order its id yet. */
export function twapHistoryRowOf(row: unknown): TwapHistoryRow | 'preId' | null {
  if (!isRecord(row) || !isRecord(row.state) || !isRecord(row.status)) return null;
  if (row.twapId === undefined || row.twapId === null) return 'preId';
  const state = twapStateOf(row.state, row.twapId);
  const { status, description } = row.status;
  if (!state || !isText(status) || !isPositiveInteger(row.time)) return null;
  if (!maybe(isString)(description)) return null;
  return {
    state,
    status: isStatus(status) ? status : 'other',
    description: isString(description) ? description : '',
    time: row.time,
  };
}

/** The last status of each order, where the order was first met. */
export function collapseTwapHistory(rows: readonly TwapHistoryRow[]): TwapHistoryRow[] {
  const latest = new Map<number, TwapHistoryRow>();
  for (const row of rows) {
    const held = latest.get(row.state.twapId);
    if (!held || isLater(row, held)) latest.set(row.state.twapId, row);
  }
  return [...latest.values()];
}

export function twapSliceFillOf(slice: unknown, user: string): TwapSliceFill | null {
  if (!isRecord(slice) || !isRecord(slice.fill) || !isIndex(slice.twapId)) return null;
  const { fill: sent, twapId } = slice;
  try {
    const [fill] = parseUserFills([sent.hash === 0 ? { ...sent, hash: NO_HASH } : sent], user);
    return fill ? { twapId, fill } : null;
  } catch {
    return null;
  }
}

export const parseTwapHistory = (answer: unknown): TwapHistoryRow[] =>
  collapseTwapHistory(
    readableRows(answer, twapHistoryRowOf, 'twapHistory').filter((row) => row !== 'preId'),
  );

export const parseUserTwapSliceFills = (answer: unknown, user: string): TwapSliceFill[] =>
  readableRows(answer, (slice) => twapSliceFillOf(slice, user), 'userTwapSliceFills');

const NO_HASH = `0x${'0'.repeat(64)}`;

const isStatus = isOneOf('activated', 'finished', 'terminated', 'error');

const isSentState = recordOf<TwapHistory['state']>({
  coin: isText,
  side: isSide,
  sz: isAmount,
  executedSz: isAmount,
  executedNtl: isAmount,
  minutes: isPositiveInteger,
  reduceOnly: isFlag,
  randomize: isFlag,
  timestamp: isPositiveInteger,
});

/** A second is long: an order may begin and end in it. */
const isLater = (row: TwapHistoryRow, held: TwapHistoryRow): boolean =>
  row.time > held.time ||
  (row.time === held.time && held.status === 'activated' && row.status !== 'activated');
