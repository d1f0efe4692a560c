import { useEffect, useEffectEvent, useRef } from 'react';
import { useAuth } from '@/auth/authContext';
import { useWalletKind } from '@/auth/wallet/walletKind';
import { hasApprovedKey } from '@/execution/permission/agentApproval';
import { useAgent } from '@/execution/permission/useAgent';
import { appState } from '@/platform/appState';
import { clock } from '@/platform/clock';
import { useSpotFlags } from '../flags/useSpotFlags';
import { offerUnifiedSwitch, switchEmbeddedToUnifiedNow } from './offerUnifiedSwitch';
import { readUnifiedPrompt } from './unifiedPrompt';

const RETRY_PAUSE_MS = 30_000;

/** Offers the unified mode to an existing account, once the backend says so. */
export function useUnifiedAccountPrompt(): void {
  const { status, walletAddress, signTypedData } = useAuth();
  const kind = useWalletKind();
  const isSignedIn = status === 'authenticated';
  const { unifiedExistingPrompt } = useSpotFlags();
  const isOffered = isSignedIn && unifiedExistingPrompt;
  const { data: agent } = useAgent(isOffered);
  const user =
    isOffered && kind && agent?.status === 'approved' ? walletAddress?.toLowerCase() : undefined;
  const triedAt = useRef(-Infinity);
  const isAsking = useRef(false);

  const offer = useEffectEvent(async (wallet: string) => {
    // On a new phone "approved" speaks of another one's key, until its own is.
    if (!(await hasApprovedKey())) return undefined;
    triedAt.current = clock.monotonic();
    if (kind === 'embedded') return switchEmbeddedToUnifiedNow(wallet, signTypedData);
    const prompt = isAsking.current ? null : await readUnifiedPrompt(wallet);
    // "Switch" alone has changed nothing: the wallet app may have declined it, or never answered.
    if (!prompt || prompt.done || prompt.choice === 'later') return undefined;
    isAsking.current = true;
    return offerUnifiedSwitch(wallet, signTypedData).finally(() => {
      isAsking.current = false;
    });
  });

  useEffect(() => {
    if (!user) return undefined;
    // What fails here is tried again, or offered with the next start.
    const tryOnce = () => void offer(user).catch(() => {});
    tryOnce();
    if (kind !== 'embedded') return undefined;
    return appState.subscribe((isActive) => {
      if (isActive && clock.monotonic() - triedAt.current >= RETRY_PAUSE_MS) tryOnce();
    });
  }, [user, kind, agent?.address]);
}
