import { useEffect, useEffectEvent } from 'react';
import { connection } from './connection';
import type { AccountEvent } from './userEvents';

/** Tells of the user's orders and fills as the venue announces them. */
export function useHlUserEvents(
  user: string | null | undefined,
  onEvent?: (event: AccountEvent) => void,
): void {
  const tell = useEffectEvent((event: AccountEvent) => onEvent?.(event));
  useEffect(
    () => (user ? connection.subscribeUserEvents(user, (event) => tell(event)) : undefined),
    [user],
  );
}
