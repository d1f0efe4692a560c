import { useEffect, useState } from 'react';
import { useAuth } from '@/auth/authContext';
import { publishAccountTraded } from '@/auth/profile/accountTraded';
import { hearFills } from '@/portfolio/today/heardFills';
import { useHlUserEvents } from '@/venue/connection/useHlUserEvents';
import { createRefreshAfterEvents } from './refreshAfterEvents';

/** Keeps the user's lists up with what the venue announces of their orders and fills. */
export function LiveUserState() {
  const { walletAddress } = useAuth();
  const [refresh] = useState(createRefreshAfterEvents);
  useEffect(() => (walletAddress ? hearFills(walletAddress) : undefined), [walletAddress]);
  useHlUserEvents(walletAddress, ({ kind }) => {
    if (kind === 'fill' && walletAddress) publishAccountTraded(walletAddress, true);
    refresh.noteEvent();
  });
  useEffect(() => refresh.cancel, [refresh, walletAddress]);
  return null;
}
