import { useEffect } from 'react';
import { create } from 'zustand';
import { attempt } from '@/core/attempt';
import { readPreference } from '@/core/preferences';
import { parsedJson } from '@/lib/parsedJson';
import { clock } from '@/platform/clock';
import { keyValueStore } from '@/platform/keyValueStore';
import { isSession, type ExternalWalletSession } from './externalWalletSession';
import { forgetMissedWallet } from './missedWallet';

const KEY = 'vorlo.externalWalletSession.';

/** By the wallet's address in lower case. Null: looked for, and there is none. */
type Sessions = Record<string, ExternalWalletSession | null | undefined>;

export const useExternalWalletSessionStore = create<{ byWallet: Sessions }>(() => ({
  byWallet: {},
}));

const publish = (wallet: string, session: ExternalWalletSession | null): void =>
  useExternalWalletSessionStore.setState(({ byWallet }) => ({
    byWallet: { ...byWallet, [wallet]: session },
  }));

const peek = (wallet: string) => useExternalWalletSessionStore.getState().byWallet[wallet];

const walletOf = (address: string): string => address.trim().toLowerCase();

export async function setExternalWalletSession(
  address: string,
  session: ExternalWalletSession,
): Promise<void> {
  const wallet = walletOf(address);
  if (session.address !== wallet) throw new Error('Session account does not match the wallet.');
  await keyValueStore.set(KEY + wallet, JSON.stringify(session));
  // Or the end of this session would ask for the next one before anything has to be signed.
  forgetMissedWallet();
  publish(wallet, session);
}

export async function clearExternalWalletSession(address: string): Promise<void> {
  const wallet = walletOf(address);
  await keyValueStore.remove(KEY + wallet);
  publish(wallet, null);
}

/** What the device has kept for this wallet, looked for once. */
export async function hydrateExternalWalletSession(
  address: string,
): Promise<ExternalWalletSession | null> {
  const wallet = walletOf(address);
  if (peek(wallet) === undefined) {
    const kept = await readPreference(KEY + wallet);
    // A sign-in may have brought a newer one meanwhile.
    if (peek(wallet) === undefined) publish(wallet, parseKept(kept, wallet));
  }
  return peek(wallet) ?? null;
}

function parseKept(text: string | null, wallet: string): ExternalWalletSession | null {
  const kept = parsedJson(text);
  const isGood = isSession(kept) && kept.address === wallet && kept.expiry > nowInSeconds();
  return isGood ? kept : null;
}

const nowInSeconds = () => Math.floor(clock.now() / 1000);

/** Undefined until the device has been asked. */
export function useExternalWalletSession(address: string | undefined) {
  useEffect(() => {
    if (address) attempt(() => hydrateExternalWalletSession(address));
  }, [address]);
  return useExternalWalletSessionStore(({ byWallet }) =>
    address ? byWallet[walletOf(address)] : null,
  );
}

/** For what the wallet's user has ended in the wallet app, or time has. */
export function forgetEndedSessions(isEnded: (topic: string) => boolean): void {
  for (const session of Object.values(useExternalWalletSessionStore.getState().byWallet)) {
    if (session && isEnded(session.topic))
      attempt(() => clearExternalWalletSession(session.address));
  }
}
