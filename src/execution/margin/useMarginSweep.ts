import { useEffect, useEffectEvent } from 'react';
import { useAuth } from '@/auth/authContext';
import { clearSure, sureInterval } from '@/core/timers/sureTimers';
import { appState } from '@/platform/appState';
import { POSTURE } from '@/settings/posture';
import { knownDexes } from '../markets/knownDexes';
import { useHyperliquidMarkets } from '../markets/venueMarketList';
import { useOrderSession } from '../permission/useOrderSession';
import { sweepAllMargin } from './marginSweep';

/** Takes idle margin home while the app is in front. For wallets that sign without asking anybody. */
export function useMarginSweep(enabled: boolean, intervalMs = 60_000): void {
  const { walletAddress } = useAuth();
  const openSession = useOrderSession();
  const { data: markets } = useHyperliquidMarkets(enabled);
  const isListRead = markets !== undefined;
  const sweep = useEffectEvent(async () => sweepAllMargin(openSession(), knownDexes(markets)));

  useEffect(() => {
    if (!enabled || !walletAddress || !isListRead || !POSTURE.executionAllowed) return;
    let isSweeping = false;
    async function takeTurn() {
      // A wallet that is slow to sign gets no second request.
      if (isSweeping || !appState.isActive()) return;
      isSweeping = true;
      await sweep().catch(() => {}); // the next turn tries again
      isSweeping = false;
    }
    void takeTurn();
    const timer = sureInterval(() => void takeTurn(), intervalMs);
    return () => clearSure(timer);
  }, [enabled, walletAddress, isListRead, intervalMs]);
}
