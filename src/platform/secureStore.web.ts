import type { SecureStore } from './secureStore.types';

const entries = new Map<string, string>();

/** A browser has no safe place for a key: it lives as long as the page. */
export const secureStore: SecureStore = {
  get: async (key) => entries.get(key) ?? null,
  set: async (key, text) => void entries.set(key, text),
  remove: async (key) => void entries.delete(key),
};
