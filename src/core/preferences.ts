import { keyValueStore } from '@/platform/keyValueStore';

/*
 * Choices and memories that may get lost. Neither call fails: what cannot be read is as if it were
 * not there, and what cannot be written still holds until the app is closed.
 */

export const readPreference = (key: string): Promise<string | null> =>
  keyValueStore.get(key).catch(() => null);

export const keepPreference = (key: string, text: string): Promise<void> =>
  keyValueStore.set(key, text).catch(() => {});
