import { useEffect, useState } from 'react';
import { useAuth } from '@/auth/authContext';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { dexOf } from '@/lib/venueCoin';
import { useRouteParams } from '@/ui/frame/useRouteParams';
import { asRead, STATE_STUCK_AFTER_TAP_MS, type LoadPhaseState } from '@/ui/loading/loadPhase';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { twapFeedsOf, useTwapHistory, useTwapStates } from '../feeds/useTwapFeeds';
import { endedTwap, runningTwap, type TwapTabRow } from '../twapRows';

/** How long the venue has to name the TWAP, or to list others without it. */
export const TWAP_LOAD_DEADLINE_MS = 15_000;

const TOO_LATE = { kind: 'timeout' };

interface TwapOfRoute {
  user: string | undefined;
  /** Null when the address holds none. */
  twapId: number | null;
  load: LoadPhaseState<TwapTabRow>;
  /** The venue has listed all, and it is not among them. */
  isMissing: boolean;
}

/** The TWAP that the address names, among those that run and those that have ended. */
export function useTwapOfRoute(): TwapOfRoute {
  const { twapId: asked = '', symbol = '' } = useRouteParams();
  const twapId = idOf(asked.trim());
  const { mode, walletAddress } = useAuth();
  const isLive = mode === 'privy';
  const user = (isLive && walletAddress) || undefined;

  const history = useTwapHistory(user);
  const past = history.rows.find(({ state }) => state.twapId === twapId);
  const dex = dexOf(past?.state.coin ?? symbol.trim());
  const { data, answered } = useTwapStates(user, dex ? [dex] : []);
  const running = data.find((state) => state.twapId === twapId);
  const row = running ? runningTwap(running) : past && rowOfPast(past);
  const isMissing = !isLive || (!row && answered && history.isAnswered);

  const isWaiting = !row && !isMissing;
  const [attempt, setAttempt] = useState(0);
  const [lateAttempt, setLateAttempt] = useState(-1);
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = sureTimeout(() => setLateAttempt(attempt), TWAP_LOAD_DEADLINE_MS);
    return () => clearSure(timer);
  }, [isWaiting, attempt]);
  const isLate = isWaiting && lateAttempt === attempt;

  function retry() {
    setAttempt(attempt + 1);
    twapFeedsOf(user).askAgain();
  }
  const read = asRead({
    data: row,
    loading: isWaiting && !isLate,
    error: isLate && TOO_LATE,
    retry,
  });
  const load = useLoadPhase(read, {
    selfRereads: true,
    stuckAfterMs: STATE_STUCK_AFTER_TAP_MS,
  });
  return { user, twapId, load, isMissing };
}

/** The history may be the first to know that it runs. */
const rowOfPast = (past: Parameters<typeof endedTwap>[0]): TwapTabRow =>
  past.status === 'activated' ? runningTwap(past.state) : endedTwap(past);

function idOf(text: string): number | null {
  const id = /^\d+$/.test(text) ? Number(text) : NaN;
  return Number.isSafeInteger(id) ? id : null;
}
