import { beforeEach, expect, test, vi } from 'vitest';
import { getAuthToken } from '@/core/backend/authToken';
import { secureStore } from '@/platform/secureStore';
import { linkPrimaryWallet } from '../wallet/walletLink';
import { createMockAuth } from './mockAuth';

vi.mock('../wallet/walletLink', () => ({ linkPrimaryWallet: vi.fn() }));

beforeEach(() => void vi.mocked(linkPrimaryWallet).mockReset());

async function signIn(email: string, code = '123456') {
  const auth = createMockAuth();
  auth.start();
  await auth.operations.beginEmailLogin(email);
  await auth.operations.completeEmailLogin(code);
  return auth;
}

test('the same address is the same person, with the same wallet, also after a restart', async () => {
  const first = await signIn(' Anna@X.test ');
  const { walletAddress, subject } = first.session.getState();
  expect(subject).toBe('email:anna@x.test');

  const restarted = createMockAuth();
  restarted.start();
  await expect.poll(() => restarted.session.getState().status).toBe('authenticated');
  expect(restarted.session.getState()).toEqual(first.session.getState());

  await restarted.operations.logout();
  expect(restarted.session.getState()).toEqual({ status: 'unauthenticated' });
  expect((await signIn('anna@x.test')).session.getState().walletAddress).toBe(walletAddress);
});

test('a device that keeps the session makes a failed sign-out, which holds all the same', async () => {
  const auth = await signIn('carl@x.test');
  const remove = vi.spyOn(secureStore, 'remove').mockRejectedValue(new Error('locked'));
  await expect(auth.operations.logout()).rejects.toThrow('could not be deleted');
  expect(auth.session.getState()).toEqual({ status: 'unauthenticated' });
  remove.mockRestore();
});

test('the backend is asked in the name of whoever signs in, and only then', async () => {
  vi.mocked(linkPrimaryWallet).mockImplementation(async () => {
    expect(await getAuthToken()).toBe('mock:email:bert@x.test');
    throw new Error('refused');
  });
  await secureStore.remove('vorlo.auth.token');
  await expect(signIn('bert@x.test')).rejects.toThrow('Could not establish your session.');
  expect(await getAuthToken()).toBeNull();
  expect(await secureStore.get('vorlo.auth.token')).toBeNull();
});

test.each(['123', '123456789', '12a456'])('the code %s is refused', async (code) => {
  await expect(signIn('anna@x.test', code)).rejects.toThrow('Enter the code we sent you.');
});
