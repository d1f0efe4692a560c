import { useSyncExternalStore } from 'react';
import { connection } from './connection';

const { current, subscribe } = connection.accountVersion;

/** Another number whenever the user's venue account may have changed. */
export function useAccountVersion(): number {
  return useSyncExternalStore(subscribe, current);
}
