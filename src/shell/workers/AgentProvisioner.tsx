import { useEffect, useEffectEvent, useRef } from 'react';
import { useAuth } from '@/auth/authContext';
import { useProvisionAgent } from '@/execution/permission/useProvisionAgent';
import { appState } from '@/platform/appState';
import { clock } from '@/platform/clock';
import { POSTURE } from '@/settings/posture';
import { TypedDataMismatchError } from '@/signing/documents/validatedTypedData';
import { useAccountVersion } from '@/venue/connection/useAccountVersion';

const PAUSE_MS = 30_000;

/** Gets the user ready to trade in the background, and tries again whenever that may succeed now. */
export function AgentProvisioner() {
  const { mode, walletAddress, walletLinked } = useAuth();
  const { ensure, status } = useProvisionAgent();
  const accountVersion = useAccountVersion();
  const lastAttempt = useRef(-Infinity);

  const provision = useEffectEvent(() => {
    const now = clock.now();
    if (now - lastAttempt.current < PAUSE_MS) return;
    lastAttempt.current = now;
    ensure({ accountTypeStep: true }).catch((error: unknown) => {
      // Anything else, such as an account without money, may be right at the next attempt.
      if (error instanceof TypedDataMismatchError) console.warn('[provision]', error.message);
    });
  });

  useEffect(() => {
    // Before that the backend prepares nothing for the wallet, and the pause would begin for nothing.
    if (mode !== 'privy' || !walletLinked || !POSTURE.executionAllowed) return;
    provision();
    return appState.subscribe((active) => {
      if (active) provision();
    });
  }, [mode, status, accountVersion, walletAddress, walletLinked]);
  return null;
}
