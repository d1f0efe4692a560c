import * as SecureStorage from 'expo-secure-store';
import type { SecureStore } from './secureStore.types';

const options: SecureStorage.SecureStoreOptions = {
  keychainAccessible: SecureStorage.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
};

export const secureStore: SecureStore = {
  get: (key) => SecureStorage.getItemAsync(key, options),
  set: (key, text) => SecureStorage.setItemAsync(key, text, options),
  remove: (key) => SecureStorage.deleteItemAsync(key, options),
};
