import type { DepositArrival } from '@contract/backend';
import { useEffect, useRef, useState } from 'react';
import { useAuth } from '@/auth/authContext';
import {
  abortAllExternalSignRequests,
  useIsWalletAsked,
} from '@/auth/externalWallet/externalSignRequests';
import { useWalletKind } from '@/auth/wallet/walletKind';
import { useStableCallback } from '@/ui/useStableCallback';
import { arrivalNeedsDeviceSignature, type SignPhase } from '../arrivals/arrivalState';
import { refreshOnceCredited } from '../permits/refreshOnceCredited';
import { signPendingSweepOutcome, type SweepSignOutcome } from '../permits/signPendingSweep';
import { hasSweepSigner, requestSweepSign } from '../permits/sweepSigner';

const PHASE_AFTER: Record<SweepSignOutcome, SignPhase> = {
  none: null,
  already: 'signed',
  signed: 'signed',
  refused: 'refused',
  failed: 'failed',
};

/**
 * Has signed what deposits wait for: by itself once for each new set of them, else when asked. The
 * user's own wallet app is never asked unless they tap.
 * @param readAt when the arrivals were last read: the signer may start later than the page
 */
export function useDepositSigning(
  arrivals: readonly DepositArrival[],
  readAt: number,
  onSigned: () => void,
): { phase: SignPhase; sign: () => void } {
  const { walletAddress, signTypedData } = useAuth();
  const isExternal = useWalletKind() === 'external';
  const isWalletAsked = useIsWalletAsked();
  const waiting = arrivals
    .filter(arrivalNeedsDeviceSignature)
    .map(({ txHash }) => txHash)
    .join();
  const [latest, setLatest] = useState<{ phase: SignPhase; of: string }>({ phase: null, of: '' });
  const isGone = useRef(false);
  useEffect(() => {
    isGone.current = false;
    return () => {
      isGone.current = true;
    };
  }, []);

  const sign = useStableCallback(async () => {
    if (!isExternal && !hasSweepSigner()) return;
    // Whoever taps again has missed what the wallet app was asked before.
    if (isExternal) abortAllExternalSignRequests();
    const started = { phase: 'signing', of: waiting } as const;
    setLatest(started);
    const signed =
      isExternal && walletAddress
        ? signPendingSweepOutcome(signTypedData, walletAddress, refreshOnceCredited)
        : requestSweepSign();
    const phase = PHASE_AFTER[await signed];
    if (isGone.current) return;
    // A request that was called off ends after the next one has begun.
    setLatest((last) => (last === started ? { phase, of: waiting } : last));
    if (phase === 'signed') onSigned();
  });

  const askedFor = useRef('');
  useEffect(() => {
    if (!waiting || waiting === askedFor.current || !hasSweepSigner()) return;
    askedFor.current = waiting;
    void sign();
  }, [waiting, readAt, sign]);

  const { phase, of } = latest;
  // What the wallet app has signed before says nothing of a deposit that has come since. Where its
  // user has refused, another tap asks the same again.
  const mayAsk =
    phase === null || phase === 'failed' || (phase === 'signing' ? isWalletAsked : of !== waiting);
  return { phase: isExternal && mayAsk ? 'ask' : phase, sign: () => void sign() };
}
