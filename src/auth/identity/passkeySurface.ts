import { create } from 'zustand';
import { isRecord } from '@/lib/record';

/** What the login service knows of the user's passkeys. */
export interface PasskeySurface {
  /** The device can use passkeys. */
  supported: boolean;
  /** Null while nobody knows: that is no "no". */
  hasPasskey: boolean | null;
  credentialIds: readonly string[];
  /** The login service is about to link one. */
  linkBusy: boolean;
  /** Asks nobody whether they may. Never fails. */
  addPasskey: () => Promise<PasskeyLink>;
  /**
   * Takes off all of them, one after the other; fails with the service's error, and then some may
   * be gone.
   */
  removePasskey: () => Promise<void>;
  /** The linked ones as the service has them now; null when it doesn't say. */
  readAgain: () => Promise<readonly string[] | null>;
}

export type PasskeyLink = { linked: true } | { linked: false; error: unknown };

export const usePasskeySurfaceStore = create<{ surface: PasskeySurface | null }>(() => ({
  surface: null,
}));

/** For the login service's root alone; null once it has gone. */
export const setPasskeySurface = (surface: PasskeySurface | null): void =>
  usePasskeySurfaceStore.setState({ surface });

export const usePasskeySurface = (): PasskeySurface | null =>
  usePasskeySurfaceStore(({ surface }) => surface);

export const readPasskeySurface = (): PasskeySurface | null =>
  usePasskeySurfaceStore.getState().surface;

/** The user closed a prompt: nothing has failed. Every device says it in its own way. */
export function isPasskeyCancelError(error: unknown): boolean {
  if (!isRecord(error)) return false;
  const said = [error.name, error.message, error.code].filter((text) => typeof text === 'string');
  return /cancel|dismiss|abort/i.test(said.join(' '));
}
