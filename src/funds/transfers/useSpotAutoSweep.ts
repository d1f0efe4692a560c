import { useEffect, useRef } from 'react';
import { useAuth } from '@/auth/authContext';
import { clearSure, sureInterval } from '@/core/timers/sureTimers';
import { orderOwner } from '@/execution/session/orderOwner';
import { useLiveIdentity } from '@/execution/session/useLiveIdentity';
import { appState } from '@/platform/appState';
import { PREVIEW } from '@/settings/auth';
import { POSTURE } from '@/settings/posture';
import { onSpotArrival } from './onSpotArrival';
import { createSpotSweep, newSweepMemory } from './spotSweep';
import { registerSpotSweepRunner } from './spotSweepRunner';

export const SPOT_SWEEP_INTERVAL_MS = 120_000;

/** Looks for idle USDC in Spot, whatever page is open. For wallets that ask nobody. */
export function useSpotAutoSweep(enabled: boolean): void {
  const { signTypedData, walletAddress } = useAuth();
  const live = useLiveIdentity();
  const memory = useRef(newSweepMemory());

  useEffect(() => {
    if (!enabled || !walletAddress || PREVIEW || !POSTURE.executionAllowed) return;
    let isStopped = false;
    const run = createSpotSweep(() => {
      const owner = orderOwner(live);
      const isSignedIn = () => !isStopped && owner.isSignedIn();
      return { owner: { ...owner, isSignedIn }, signTypedData };
    }, memory.current);

    // In the background nobody waits for it: the return to the front looks anyway.
    const look = () => {
      if (appState.isActive()) void run();
    };
    look();
    registerSpotSweepRunner(run);
    const timer = sureInterval(look, SPOT_SWEEP_INTERVAL_MS);
    const unsubscribe = appState.subscribe(look);
    const endArrivals = onSpotArrival(walletAddress, look);
    return () => {
      isStopped = true;
      registerSpotSweepRunner(null);
      clearSure(timer);
      unsubscribe();
      endArrivals();
    };
  }, [enabled, live, signTypedData, walletAddress]);
}
