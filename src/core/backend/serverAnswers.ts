import type { Query } from '@tanstack/react-query';
import { createStore } from 'zustand/vanilla';
import { clock } from '@/platform/clock';
import { queryClient } from '../cache/queryClient';
import { queryKeys } from '../cache/queryKeys';
import { sessionWatch } from '../intentSession';

type AnsweredList = 'positions' | 'orders';
type CacheEntry = Query | undefined;

const NONE = { positions: undefined, orders: undefined };

/**
 * For each list the cache entry that the backend has answered for whoever is signed in now.
 * The entry itself, not its key: after a sign-out the same key holds somebody else's list.
 */
const markers = createStore<Record<AnsweredList, CacheEntry>>(() => NONE);

/** By list: when the read began whose answer came last, by the clock that only runs forward. */
const readBeganAt: Record<AnsweredList, number> = { positions: -Infinity, orders: -Infinity };

/** True: what the venue did before this moment of `clock.monotonic()` is in the list, if ever. */
export const isListReadSince = (list: AnsweredList, moment: number): boolean =>
  readBeganAt[list] > moment;

/** Reads a list of the signed-in user, and marks it as answered if they still are. */
export async function readForSession<Rows>(
  list: AnsweredList,
  read: () => Promise<Rows>,
): Promise<Rows> {
  const isSameUser = sessionWatch();
  const entry = currentEntry(list);
  const beganAt = clock.monotonic();
  const rows = await read();
  readBeganAt[list] = beganAt;
  if (entry && isSameUser()) markers.setState({ [list]: entry });
  return rows;
}

export const resetServerAnswerMarkers = (): void => markers.setState(NONE);

export function isServerAnswered(list: AnsweredList): boolean {
  const marked = markers.getState()[list];
  return marked !== undefined && marked === currentEntry(list);
}

export const subscribeServerAnswers = (listener: () => void): (() => void) =>
  markers.subscribe(listener);

const currentEntry = (list: AnsweredList): CacheEntry =>
  queryClient.getQueryCache().find({ queryKey: queryKeys[list] });
