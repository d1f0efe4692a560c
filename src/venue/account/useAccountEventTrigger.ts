import { useEffect, useEffectEvent } from 'react';
import { connection } from '../connection/connection';
import { onAccountEvents } from './accountEventTrigger';

/** Runs with signs of a changed account, at most once in 250 ms and once after the last. */
export function useAccountEventTrigger(enabled: boolean, run: () => void): void {
  const runLatest = useEffectEvent(run);
  useEffect(
    () => (enabled ? onAccountEvents(connection, () => runLatest()) : undefined),
    [enabled],
  );
}
