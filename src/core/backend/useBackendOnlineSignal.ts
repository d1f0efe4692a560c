import { useSyncExternalStore } from 'react';
import { queryClient } from '../cache/queryClient';
import { CONNECTIVITY_KEY, isBackendReachable } from './connectivity';

/** Whether the backend's health probe last succeeded. Reads the probe's entry, and runs none itself. */
export const useBackendOnlineSignal = (): boolean => useSyncExternalStore(subscribe, peekReachable);

const subscribe = (listener: () => void): (() => void) =>
  queryClient.getQueryCache().subscribe(({ query }) => {
    if (query.queryKey[0] === CONNECTIVITY_KEY[0]) listener();
  });

const peekReachable = (): boolean =>
  isBackendReachable(queryClient.getQueryState<boolean>(CONNECTIVITY_KEY));
