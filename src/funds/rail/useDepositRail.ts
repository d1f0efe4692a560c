import { useIsFocused } from 'expo-router/react-navigation';
import { useEffect, useState } from 'react';
import { useAuth } from '@/auth/authContext';
import { followDepositRail } from './followDepositRail';
import { openedRailView, railViewAfter, type RailView } from './railView';
import { peekDepositRailBody } from './rememberedRail';

export interface DepositRail extends Omit<RailView, 'caughtUp'> {
  /** Whatever is sent to the address now is noticed. Nobody may see the address otherwise. */
  ready: boolean;
}

/** The deposit rail, read for as long as the page is the one in front. */
export function useDepositRail(): DepositRail {
  const { walletLinked } = useAuth();
  const isInFront = useIsFocused();
  const [{ caughtUp, ...view }, setView] = useState(() => openedRailView(peekDepositRailBody()));

  useEffect(() => {
    if (!isInFront) return undefined;
    return followDepositRail((status) => setView((before) => railViewAfter(before, status)));
  }, [isInFront]);

  return { ...view, ready: caughtUp && walletLinked };
}
