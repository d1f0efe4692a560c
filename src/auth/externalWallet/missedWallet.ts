import { create } from 'zustand';

/** A wallet that should have signed and is not connected, in lower case. */
const useMissedWallet = create<{ wallet: string | null }>(() => ({ wallet: null }));

export const noteMissedWallet = (wallet: string): void =>
  useMissedWallet.setState({ wallet: wallet.trim().toLowerCase() });

export const forgetMissedWallet = (): void => useMissedWallet.setState({ wallet: null });

export const useIsWalletMissed = (wallet: string | undefined): boolean =>
  useMissedWallet((missed) => missed.wallet !== null && missed.wallet === wallet?.toLowerCase());
