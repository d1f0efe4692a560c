import { isRecord } from '@/lib/record';
import { isWholeNumber } from '@/lib/wholeNumber';
import {
  collapseTwapHistory,
  twapHistoryRowOf,
  twapSliceFillOf,
  twapStateOf,
  type TwapHistoryRow,
  type TwapSliceFill,
  type TwapState,
} from '@/venue/history/twap';

/*
 * Reads the streams' messages leniently: what cannot be read is left out and counted, and the rest
 * of the message counts.
 */

export interface TwapDecodeDrops {
  /** Messages and elements that could not be read. */
  states: number;
  history: number;
  sliceFills: number;
  /** Rows of TWAPs that have no id yet. */
  historyPreId: number;
  /** Listed among the running ones, and not running. */
  statesNotRunning: number;
  /** Dexes that have said nothing. */
  silentLanes: number;
}

interface Drop {
  kind: 'states' | 'history' | 'sliceFills';
  /** As it came. */
  dropped: unknown;
}

const drops: TwapDecodeDrops = {
  states: 0,
  history: 0,
  sliceFills: 0,
  historyPreId: 0,
  statesNotRunning: 0,
  silentLanes: 0,
};
let lastDrop: Drop | undefined;

export const twapDecodeDropCounts = (): TwapDecodeDrops => ({ ...drops });
export const twapLastDecodeDrop = (): Drop | undefined => lastDrop;

export function noteSilentLane(): void {
  drops.silentLanes += 1;
}

function drop(kind: Drop['kind'], dropped: unknown): null {
  drops[kind] += 1;
  lastDrop = { kind, dropped };
  return null;
}

const ENDS: unknown[] = ['finished', 'terminated', 'error'];

/** The TWAPs that run on a dex. Null: the message says nothing that can be read, not that there is none. */
export function readTwapStatesFrame(frame: unknown): TwapState[] | null {
  const elements = listIn(frame, 'states');
  if (!elements) return drop('states', frame);
  const read = elements.flatMap((element) => {
    const state = twapStateIn(element);
    return state ? [{ state, runs: isRunning(element) }] : (drop('states', element) ?? []);
  });
  if (elements.length > 0 && read.length === 0) return null;
  const running = read.filter(({ runs }) => runs);
  drops.statesNotRunning += read.length - running.length;
  return running.map(({ state }) => state);
}

/** The last status of each TWAP in the message; null for one without a list. */
export function decodeTwapHistory(frame: unknown): TwapHistoryRow[] | null {
  const elements = listIn(frame, 'history');
  if (!elements) return drop('history', frame);
  const rows = elements.flatMap((element) => {
    const row = twapHistoryRowOf(element);
    if (row === 'preId') drops.historyPreId += 1;
    else if (row) return row;
    else drop('history', element);
    return [];
  });
  return collapseTwapHistory(rows);
}

/** Null for a message without a list. */
export function decodeTwapSliceFills(frame: unknown, user: string): TwapSliceFill[] | null {
  const elements = listIn(frame, 'twapSliceFills');
  if (!elements) return drop('sliceFills', frame);
  return elements.flatMap(
    (element) => twapSliceFillOf(element, user) ?? drop('sliceFills', element) ?? [],
  );
}

function listIn(frame: unknown, field: string): unknown[] | null {
  const list = isRecord(frame) && !Array.isArray(frame) ? frame[field] : frame;
  return Array.isArray(list) ? list : null;
}

/** The venue sends id and state as a pair; as records they are understood too. */
function twapStateIn(element: unknown): TwapState | null {
  if (Array.isArray(element)) {
    if (element.length !== 2) return null;
    const state: unknown = element.find(isRecord);
    return state === undefined ? null : twapStateOf(state, element.find(isWholeNumber));
  }
  if (!isRecord(element)) return null;
  const { state, twapId } = element;
  if (!isRecord(state)) return twapStateOf(element, twapId);
  return twapStateOf(state, isWholeNumber(twapId) ? twapId : state.twapId);
}

/** It is listed among those that run: only a word that is known for an end says otherwise. */
function isRunning(element: unknown): boolean {
  const record: unknown = Array.isArray(element) ? element.find(isRecord) : element;
  if (!isRecord(record)) return true;
  const inner = isRecord(record.state) ? record.state.status : undefined;
  const status = record.status ?? inner;
  const text = isRecord(status) ? status.status : status;
  return !ENDS.includes(text);
}
