import { useEffect, useState } from 'react';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import type { RailLook } from '@/funds/rail/railView';
import type { LoadFailure } from '@/ui/loading/loadFailure';
import {
  asRead,
  STATE_STUCK_AFTER_MS,
  STATE_STUCK_AFTER_TAP_MS,
  type LoadPhase,
} from '@/ui/loading/loadPhase';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';

/** A first answer that takes longer counts as failed. */
export const RAIL_WAIT_DEADLINE_MS = 8_000;

/** The user has asked for another try, after this failure. */
export interface Reload {
  failure: unknown;
}

const TIMEOUT: LoadFailure = { kind: 'timeout' };

interface AddressLoad {
  phase: LoadPhase;
  retrying: boolean;
  failure: unknown;
}

/** The rail as a load like others: a skeleton while it is awaited, then a way to try again. */
export function useAddressLoad(
  look: RailLook,
  readFailure: unknown,
  reload: Reload | null,
): AddressLoad {
  const [isWaitOver, setIsWaitOver] = useState(false);
  useEffect(() => {
    if (look !== 'waiting') return undefined;
    const timer = sureTimeout(() => setIsWaitOver(true), RAIL_WAIT_DEADLINE_MS);
    return () => clearSure(timer);
  }, [look]);
  const isWaiting = look === 'waiting' && !isWaitOver;

  const failures: Record<RailLook, unknown> = {
    open: undefined,
    behind: undefined,
    lost: readFailure ?? { kind: 'unknown' },
    // While it is tried again, the last failure still stands.
    waiting: isWaitOver ? TIMEOUT : reload ? (reload.failure ?? TIMEOUT) : undefined,
  };
  const waitStuckAfterMs =
    look === 'lost' ? STATE_STUCK_AFTER_MS : STATE_STUCK_AFTER_MS - RAIL_WAIT_DEADLINE_MS;

  const { phase, error } = useLoadPhase(
    asRead({
      data: look === 'open' || look === 'behind' ? look : undefined,
      loading: isWaiting,
      error: failures[look],
    }),
    {
      selfRereads: true,
      delayMs: reload ? 0 : undefined,
      stuckAfterMs: reload ? STATE_STUCK_AFTER_TAP_MS : waitStuckAfterMs,
    },
  );
  return { phase, retrying: reload !== null && isWaiting, failure: error };
}
