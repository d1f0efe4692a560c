import { vi } from 'vitest';
import { keyValueStore } from '@/platform/keyValueStore';

/** Puts a device in memory behind the app's key-value store, and hands out what it holds. */
export function fakeDevice(): Map<string, string> {
  const device = new Map<string, string>();
  vi.spyOn(keyValueStore, 'get').mockImplementation(async (key) => device.get(key) ?? null);
  vi.spyOn(keyValueStore, 'set').mockImplementation(async (key, text) => {
    device.set(key, text);
  });
  vi.spyOn(keyValueStore, 'remove').mockImplementation(async (key) => void device.delete(key));
  vi.spyOn(keyValueStore, 'keys').mockImplementation(async () => [...device.keys()]);
  return device;
}
