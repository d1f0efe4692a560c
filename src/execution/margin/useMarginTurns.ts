import { useEffect, useEffectEvent } from 'react';
import { useAuth } from '@/auth/authContext';
import { clearSure, sureInterval } from '@/core/timers/sureTimers';
import { appState } from '@/platform/appState';
import { POSTURE } from '@/settings/posture';
import { useOrderSession } from '../permission/useOrderSession';
import type { MarginSession } from '../session/agentSession';

/** Runs a task that may move margin, at once and then in turns, while the app is in front. */
export function useMarginTurns(
  task: (session: MarginSession) => Promise<unknown>,
  enabled: boolean,
  intervalMs: number,
): void {
  const { walletAddress } = useAuth();
  const openSession = useOrderSession();
  const run = useEffectEvent(async () => task(openSession()));

  useEffect(() => {
    if (!enabled || !walletAddress || !POSTURE.executionAllowed) return;
    let isRunning = false;
    async function takeTurn() {
      // A wallet that is slow to sign gets no second request.
      if (isRunning || !appState.isActive()) return;
      isRunning = true;
      await run().catch(() => {}); // the next turn tries again
      isRunning = false;
    }
    void takeTurn();
    const timer = sureInterval(() => void takeTurn(), intervalMs);
    return () => clearSure(timer);
  }, [enabled, walletAddress, intervalMs]);
}
