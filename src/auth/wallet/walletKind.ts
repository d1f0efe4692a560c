import { create } from 'zustand';
import { isRecord } from '@/lib/record';

/**
 * "embedded": the login service holds the wallet, and the app may sign in the background.
 * "external": another app holds it, and its user answers every request. Null: not known yet.
 */
export type WalletKind = 'embedded' | 'external' | null;

export const useWalletKindStore = create<{ kind: WalletKind }>(() => ({ kind: null }));

/** From the backend's record of the user. */
export function walletKindOf(me: unknown): WalletKind {
  const kind = isRecord(me) ? me.walletKind : null;
  return kind === 'embedded' || kind === 'external' ? kind : null;
}

export function publishWalletKind(kind: WalletKind): void {
  if (useWalletKindStore.getState().kind !== kind) useWalletKindStore.setState({ kind });
}

export const resetWalletKind = (): void => publishWalletKind(null);

/** Signing flows read it at the moment they sign. */
export const currentWalletKind = (): WalletKind => useWalletKindStore.getState().kind;

/** An unknown wallet may be one that rings its owner's phone at every signature. */
export const automaticSigningAllowed = (kind: WalletKind): boolean => kind === 'embedded';

export const useWalletKind = (): WalletKind => useWalletKindStore((state) => state.kind);
