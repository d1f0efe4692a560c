import AsyncStorage from '@react-native-async-storage/async-storage';

/**
 * Small records on the device, in the clear: preferences, durable intents, queues.
 * Every call fails to its caller when the storage fails. The library keeps the same
 * records in a browser's local storage.
 */
export const keyValueStore = {
  get: (key: string): Promise<string | null> => AsyncStorage.getItem(key),
  set: (key: string, text: string): Promise<void> => AsyncStorage.setItem(key, text),
  remove: (key: string): Promise<void> => AsyncStorage.removeItem(key),
  keys: async (): Promise<readonly string[]> => AsyncStorage.getAllKeys(),
};

export type KeyValueStore = typeof keyValueStore;
