import type { DepositArrival } from '@contract/backend';
import { useEffect, useRef, useState } from 'react';
import { useStableCallback } from '@/ui/useStableCallback';
import { arrivalNeedsDeviceSignature, type SignPhase } from '../arrivals/arrivalState';
import type { SweepSignOutcome } from '../permits/signPendingSweep';
import { hasSweepSigner, requestSweepSign } from '../permits/sweepSigner';

const PHASE_AFTER: Record<SweepSignOutcome, SignPhase> = {
  none: null,
  already: 'signed',
  signed: 'signed',
  refused: 'refused',
  failed: 'failed',
};

/**
 * Has signed what deposits wait for: by itself once for each new set of them, else when asked.
 * @param readAt when the arrivals were last read: the signer may start later than the page
 */
export function useDepositSigning(
  arrivals: readonly DepositArrival[],
  readAt: number,
  onSigned: () => void,
): { phase: SignPhase; sign: () => void } {
  const [phase, setPhase] = useState<SignPhase>(null);
  const isGone = useRef(false);
  useEffect(() => {
    isGone.current = false;
    return () => {
      isGone.current = true;
    };
  }, []);

  const sign = useStableCallback(async () => {
    if (!hasSweepSigner()) return;
    setPhase('signing');
    const next = PHASE_AFTER[await requestSweepSign()];
    if (isGone.current) return;
    setPhase(next);
    if (next === 'signed') onSigned();
  });

  const waiting = arrivals
    .filter(arrivalNeedsDeviceSignature)
    .map(({ txHash }) => txHash)
    .join();
  const askedFor = useRef('');
  useEffect(() => {
    if (!waiting || waiting === askedFor.current || !hasSweepSigner()) return;
    askedFor.current = waiting;
    void sign();
  }, [waiting, readAt, sign]);

  return { phase, sign: () => void sign() };
}
