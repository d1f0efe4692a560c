import type { Query } from '@tanstack/react-query';
import { createStore } from 'zustand/vanilla';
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

/** Reads a list of the signed-in user, and marks it as answered if they still are. */
export async function readForSession<Rows>(
  list: AnsweredList,
  read: () => Promise<Rows>,
): Promise<Rows> {
  const isSameUser = sessionWatch();
  const entry = currentEntry(list);
  const rows = await read();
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
