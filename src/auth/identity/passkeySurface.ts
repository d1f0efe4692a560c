import { create } from 'zustand';
import { isRecord } from '@/lib/record';

/** What the login service knows of the user's passkeys. */
export interface PasskeySurface {
  /** The device can use passkeys. */
  supported: boolean;
  /** Null while nobody knows: that is no "no". */
  hasPasskey: boolean | null;
  credentialIds: readonly string[];
}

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
