import { useLayoutEffect, useState } from 'react';
import { createStore } from 'zustand/vanilla';
import { useAuth, type AuthContextValue } from '@/auth/authContext';
import { sessionWatch } from '@/core/intentSession';
import { ORDER_PREP_DEADLINE_MS } from '@/core/timers/deadlines';
import { inTime } from '@/core/timers/inTime';
import { IntentSessionChangedError } from '../posting/venueErrors';

/**
 * Waits until the backend knows the user's wallet, which may take seconds after a sign-in: before
 * that it prepares nothing to sign. Answers the session as it is then. When the link is too long in
 * coming, the backend's refusal says what is missing.
 */
export function useLinkedSession(): () => Promise<AuthContextValue> {
  const auth = useAuth();
  const [live] = useState(() => createStore(() => auth));
  useLayoutEffect(() => live.setState(auth, true), [live, auth]);

  return async () => {
    if (live.getState().walletLinked) return live.getState();
    const isSameUser = sessionWatch();
    let stop = () => {};
    const linked = new Promise<void>((resolve) => {
      stop = live.subscribe(({ walletLinked }) => walletLinked && resolve());
    });
    await inTime(linked, ORDER_PREP_DEADLINE_MS, () => new Error('late')).catch(() => {});
    stop();
    if (!isSameUser()) throw new IntentSessionChangedError();
    return live.getState();
  };
}
