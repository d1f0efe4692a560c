import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { currentIntentSessionGeneration } from '@/core/intentSession';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';

/** How long a list may go on showing what was closed. */
export const CLOSED_HERE_MS = 60_000;
/** Sizes and prices go through floats on their way. */
const TOLERANCE = 1e-6;

type Figure = string | number | null | undefined;

interface NamedPosition {
  /** As the venue names it. */
  coin: string;
  side: 'long' | 'short';
  size?: Figure;
  entryPrice?: Figure;
}

interface ClosedHereMark {
  coin: string;
  side: NamedPosition['side'];
  /** Null where it is not known: then it fits any. */
  size: number | null;
  entry: number | null;
  /** Epoch milliseconds. */
  until: number;
  /** Whose position it was: the next user may hold one like it. */
  generation: number;
}

/** Positions that were closed on this device, so that lists needn't wait for the backend. */
const store = createStore<{ marks: readonly ClosedHereMark[] }>(() => ({ marks: [] }));
let timer = 0;

export function markClosedHere({ coin, side, size, entryPrice }: NamedPosition): void {
  if (!coin) return;
  const others = store.getState().marks.filter((mark) => mark.coin !== coin || mark.side !== side);
  const mark = {
    coin,
    side,
    size: figure(size),
    entry: figure(entryPrice),
    until: Date.now() + CLOSED_HERE_MS,
    generation: currentIntentSessionGeneration(),
  };
  keep([...others, mark]);
}

export const isClosedHere = (position: NamedPosition): boolean =>
  isMarked(store.getState().marks, position);

/** Forgets the marks of positions that a new list no longer shows: the next one there is another. */
export function reconcileClosedHere(listed: readonly NamedPosition[]): void {
  const { marks } = store.getState();
  const needed = marks.filter((mark) => listed.some((position) => fits(mark, position)));
  if (needed.length < marks.length) keep(needed);
}

/** `isClosedHere` for a screen, which is drawn again when a mark comes or goes. */
export function useClosedHere(): typeof isClosedHere {
  const marks = useStore(store, (state) => state.marks);
  return (position) => isMarked(marks, position);
}

export const resetClosedHere = (): void => keep([]);

function keep(marks: readonly ClosedHereMark[]): void {
  clearSure(timer);
  store.setState({ marks });
  if (marks.length === 0) return;
  const next = Math.min(...marks.map(({ until }) => until)) - Date.now();
  timer = sureTimeout(
    () => keep(store.getState().marks.filter(({ until }) => until > Date.now())),
    Math.max(1, next),
  );
}

const isMarked = (marks: readonly ClosedHereMark[], position: NamedPosition): boolean =>
  marks.some((mark) => mark.until > Date.now() && fits(mark, position));

const fits = (mark: ClosedHereMark, { coin, side, size, entryPrice }: NamedPosition): boolean =>
  mark.generation === currentIntentSessionGeneration() &&
  mark.coin === coin &&
  mark.side === side &&
  agree(mark.size, figure(size)) &&
  agree(mark.entry, figure(entryPrice));

const agree = (a: number | null, b: number | null): boolean =>
  a === null || b === null || Math.abs(a - b) <= TOLERANCE * Math.max(1, a, b);

/** Without its sign: a short's size may come with one. */
function figure(value: Figure): number | null {
  const number = value === null || value === undefined || value === '' ? NaN : Number(value);
  return Number.isFinite(number) ? Math.abs(number) : null;
}
