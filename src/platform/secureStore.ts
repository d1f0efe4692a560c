import * as SecureStorage from 'expo-secure-store';
import type { SecureStore } from './secureStore.types';

const options: SecureStorage.SecureStoreOptions = {
  keychainAccessible: SecureStorage.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
};

/**
 * What the device refuses to keep: some do so for good once their lock was changed. It lasts until the
 * app ends, as in a browser, or nobody could close a position there.
 */
const unkept = new Map<string, string>();

export const secureStore: SecureStore = {
  get: async (key) => unkept.get(key) ?? SecureStorage.getItemAsync(key, options),
  async set(key, text) {
    unkept.delete(key);
    await SecureStorage.setItemAsync(key, text, options).catch(() => void unkept.set(key, text));
  },
  async remove(key) {
    unkept.delete(key);
    await SecureStorage.deleteItemAsync(key, options);
  },
};
