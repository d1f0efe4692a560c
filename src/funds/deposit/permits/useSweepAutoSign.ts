import { useEffect } from 'react';
import { useAuth } from '@/auth/authContext';
import { clearSure, sureInterval } from '@/core/timers/sureTimers';
import { appState } from '@/platform/appState';
import { POSTURE } from '@/settings/posture';
import { refreshOnceCredited } from './refreshOnceCredited';
import { signPendingSweepOutcome } from './signPendingSweep';
import { registerSweepSigner } from './sweepSigner';

const SWEEP_EVERY_MS = 60_000;

/** Signs deposits in the background, whatever page is open. For wallets that ask nobody. */
export function useSweepAutoSign(enabled: boolean): void {
  const { signTypedData, walletAddress } = useAuth();

  useEffect(() => {
    if (!enabled || !walletAddress || !POSTURE.executionAllowed) return;
    let isStopped = false;
    let isTakingTurn = false;

    const run = async () =>
      isStopped
        ? 'none'
        : signPendingSweepOutcome(signTypedData, walletAddress, refreshOnceCredited);
    async function takeTurn() {
      if (isTakingTurn) return; // a wallet that is slow to sign gets no second request
      isTakingTurn = true;
      await run();
      isTakingTurn = false;
    }

    void takeTurn();
    // Who asks from a page does not wait for a turn that may hang.
    registerSweepSigner(run);
    const timer = sureInterval(() => void takeTurn(), SWEEP_EVERY_MS);
    const unsubscribe = appState.subscribe((isActive) => {
      if (isActive) void takeTurn();
    });
    return () => {
      isStopped = true;
      registerSweepSigner(null);
      clearSure(timer);
      unsubscribe();
    };
  }, [enabled, signTypedData, walletAddress]);
}
