import { useEffect, useEffectEvent } from 'react';
import { connection } from '../../connection/connection';
import type { SpotBalance } from './spotBalances';
import { followSpotState } from './spotStream';

/** Tells of the user's spot balances with each change. */
export function useHlSpotStateStream(
  user: string | null | undefined,
  onBalances: (balances: SpotBalance[]) => void,
): void {
  const tell = useEffectEvent(onBalances);
  useEffect(
    () => (user ? followSpotState(connection, user, (balances) => tell(balances)) : undefined),
    [user],
  );
}
