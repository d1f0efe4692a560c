import type { SecureStore } from './secureStore.types';

/** Lasts as long as the browser's tab, reloads included. Not for keys: any script can read it. */
export const tabStore: SecureStore = {
  get: async (key) => sessionStorage.getItem(key),
  set: async (key, text) => sessionStorage.setItem(key, text),
  remove: async (key) => sessionStorage.removeItem(key),
};
