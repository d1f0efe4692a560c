import { useIsFocused } from 'expo-router/react-navigation';
import { useLayoutEffect } from 'react';
import { create } from 'zustand';
import { sessionWatch } from '@/core/intentSession';
import type { NetworkId } from '@/funds/networks/networks';
import { useStableCallback } from '@/ui/useStableCallback';

/** An address that USDC went to before, and the network on which it did. */
export interface RecentPick {
  address: string;
  network: NetworkId;
}

/** Without an address the user has changed the network alone. */
type DestinationPick = RecentPick | { address?: undefined; network: NetworkId };

interface PickStore {
  pick: DestinationPick | null;
  isSameUser: () => boolean;
}

/** What one page has chosen for another, which takes it as soon as it is in front. */
const usePick = create<PickStore>(() => ({ pick: null, isSameUser: () => false }));

const choose = (pick: DestinationPick): void =>
  usePick.setState({ pick, isSameUser: sessionWatch() });

export const setRecentPick = (pick: RecentPick): void => choose(pick);

export const setWithdrawNetwork = (network: NetworkId): void => choose({ network });

/** Several withdraw pages can lie behind each other: only the one in front takes the pick. */
export function useDestinationPick(take: (pick: DestinationPick) => void): void {
  const isInFront = useIsFocused();
  const { pick, isSameUser } = usePick();
  const onPick = useStableCallback(take);
  useLayoutEffect(() => {
    if (!isInFront || !pick) return;
    usePick.setState({ pick: null });
    // One user's money must not go where the last one's went.
    if (isSameUser()) onPick(pick);
  }, [isInFront, pick, isSameUser, onPick]);
}
