import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { appState } from '@/platform/appState';
import { clock } from '@/platform/clock';
import { TypedDataMismatchError } from '@/signing/documents/validatedTypedData';
import { bumpAccountVersion } from '@/venue/connection/connection';
import { AgentProvisioner } from './AgentProvisioner';

const ensure = vi.hoisted(() => vi.fn());
vi.mock('@/execution/permission/useProvisionAgent', () => ({
  useProvisionAgent: () => ({ ensure, status: 'none' }),
}));
vi.mock('@/settings/posture', async (original) => {
  const posture = await original<typeof import('@/settings/posture')>();
  return { ...posture, POSTURE: { ...posture.POSTURE, executionAllowed: true } };
});

const START = 1_790_000_000_000;
const now = vi.spyOn(clock, 'now');
const warn = vi.spyOn(console, 'warn');
let comeBack: () => void;

beforeEach(() => {
  now.mockReturnValue(START);
  ensure.mockReset().mockResolvedValue('approved');
  warn.mockReset().mockImplementation(() => {});
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    comeBack = () => listener(true);
    return () => {};
  });
});
afterEach(() => void now.mockReset());

const signedIn = (user: Partial<AuthContextValue>) =>
  render(
    <AuthContext
      value={
        { mode: 'privy', walletAddress: '0xaa', walletLinked: true, ...user } as AuthContextValue
      }
    >
      <AgentProvisioner />
    </AuthContext>,
  );

test('tries at once, and again when it may help, but not within half a minute', async () => {
  await signedIn({});
  expect(ensure).toHaveBeenCalledExactlyOnceWith({ accountTypeStep: true });
  now.mockReturnValue(START + 29_999);
  comeBack();
  expect(ensure).toHaveBeenCalledTimes(1);
  now.mockReturnValue(START + 30_000);
  comeBack();
  comeBack();
  expect(ensure).toHaveBeenCalledTimes(2);
  now.mockReturnValue(START + 60_000);
  bumpAccountVersion();
  await expect.poll(() => ensure).toHaveBeenCalledTimes(3);
});

test.each([{ mode: 'mock' }, { walletLinked: false }] as const)(
  'does nothing with %o',
  async (user) => {
    await signedIn(user);
    expect(ensure).not.toHaveBeenCalled();
  },
);

test('only a document that must not be signed is worth a word', async () => {
  ensure.mockRejectedValueOnce(new Error('Must deposit before performing actions'));
  await signedIn({});
  expect(warn).not.toHaveBeenCalled();
  now.mockReturnValue(START + 30_000);
  ensure.mockRejectedValueOnce(new TypedDataMismatchError('approveAgent', ['message.x: missing']));
  comeBack();
  await expect
    .poll(() => warn)
    .toHaveBeenCalledWith('[provision]', expect.stringContaining('message.x'));
});
