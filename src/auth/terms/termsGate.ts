import type { TermsStatus } from '@contract/backend';
import type { QueryClient } from '@tanstack/react-query';
import { create } from 'zustand';
import { termsQueryKey } from './termsStatus';

export class TermsNotAcceptedError extends Error {
  override name = 'TermsNotAcceptedError';

  constructor() {
    super('Accept the Terms of Service to start trading.');
  }
}

export const termsAccepted = (status: TermsStatus | undefined): boolean =>
  status?.accepted === true;

/** They have accepted an earlier version than the one in force. */
export const termsNeedRefresh = (status: TermsStatus | undefined): boolean =>
  termsAccepted(status) && status!.acceptedVersion !== status!.currentVersion;

/** Throws unless the user is known to have accepted them. */
export function assertTermsAccepted(cache: QueryClient): void {
  if (!termsAccepted(cache.getQueryData(termsQueryKey))) throw new TermsNotAcceptedError();
}

/** Whether the user is being asked to accept them. */
export const useLegalGate = create<{ open: boolean; show: () => void; hide: () => void }>(
  (set) => ({
    open: false,
    show: () => set({ open: true }),
    hide: () => set({ open: false }),
  }),
);
