import * as SecureStorage from 'expo-secure-store';
import { expect, test, vi } from 'vitest';

vi.mock('expo-secure-store', () => ({
  WHEN_UNLOCKED_THIS_DEVICE_ONLY: 1,
  getItemAsync: vi.fn(async () => null),
  setItemAsync: vi.fn(),
  deleteItemAsync: vi.fn(),
}));

test('what the device refuses to keep lasts until it is removed', async () => {
  // The phone's: without its ending the browser's would come.
  const phone = './secureStore.ts';
  const { secureStore }: typeof import('./secureStore') = await import(phone);
  vi.mocked(SecureStorage.setItemAsync).mockRejectedValue(new Error('Could not encrypt.'));
  await secureStore.set('key', 'secret');
  expect(await secureStore.get('key')).toBe('secret');
  await secureStore.remove('key');
  expect(await secureStore.get('key')).toBeNull();
});
