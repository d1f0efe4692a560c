import type { LoginAdapter, LoginUser } from '@contract/login';
import type { ReactNode } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { AuthContext, type AuthContextValue } from '../authContext';
import { readPasskeySurface } from '../identity/passkeySurface';
import { LoginContext } from '../login/loginAdapter';
import { PrivyPasskeyRoot } from './PrivyPasskeyRoot';

const person = (id: string, ...passkeys: string[]): LoginUser => ({
  id,
  linked_accounts: [
    { type: 'email', address: `${id}@x.test` },
    ...passkeys.map((credential_id) => ({ type: 'passkey', credential_id }) as const),
  ],
});

/** Hands out new objects at every look, and learns of a change later than it answers it. */
const service = createStore<{ user: LoginUser | null; looks: number }>(() => ({
  user: null,
  looks: 0,
}));
const calls = {
  linkPasskey: vi.fn<LoginAdapter['linkPasskey']>(),
  unlinkPasskey: vi.fn<LoginAdapter['unlinkPasskey']>(),
  refreshUser: vi.fn<LoginAdapter['refreshUser']>(),
};

function Service({ children }: { children: ReactNode }) {
  const user = structuredClone(useStore(service).user);
  const login = { ...calls, user, passkeyLinkStatus: 'initial' } as unknown as LoginAdapter;
  const auth = { subject: user?.id } as AuthContextValue;
  return (
    <LoginContext value={login}>
      <AuthContext value={auth}>{children}</AuthContext>
    </LoginContext>
  );
}

const surface = () => readPasskeySurface()!;
const until = (check: () => void) => vi.waitFor(check, 20_000);
const look = async () => {
  const { looks } = service.getState();
  service.setState({ looks: looks + 1 });
  await new Promise(requestAnimationFrame);
};

async function start(user: LoginUser | null) {
  service.setState({ user });
  return render(
    <Service>
      <PrivyPasskeyRoot />
    </Service>,
  );
}

beforeEach(() => {
  vi.resetAllMocks();
  calls.refreshUser.mockRejectedValue(new Error('no network'));
});

test.each<[string, unknown, boolean | null]>([
  ['a passkey', person('ann', 'a').linked_accounts, true],
  ['none', person('ann').linked_accounts, false],
  ['no list', undefined, null],
  ['a list that is none', { passkey: true }, null],
  ['a passkey without an id', [{ type: 'passkey', credential_id: '' }], null],
])('the record holds %s', async (_, linked_accounts, hasPasskey) => {
  const app = await start({ id: 'ann', linked_accounts } as LoginUser);
  expect(surface().hasPasskey).toBe(hasPasskey);
  await app.unmount();
  expect(readPasskeySurface()).toBeNull();
});

test('a new passkey stays until the service says otherwise, and never moves to the next user', async () => {
  await start(person('ann'));
  calls.linkPasskey.mockResolvedValue(person('ann', 'new'));
  expect(await surface().addPasskey()).toEqual({ linked: true });
  await until(() => expect(surface().credentialIds).toEqual(['new']));
  await look();
  expect(surface().hasPasskey).toBe(true);

  service.setState({ user: person('ann', 'other') });
  await until(() => expect(surface().credentialIds).toEqual(['other']));

  let answer!: (user: LoginUser) => void;
  calls.linkPasskey.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  const late = surface().addPasskey();
  service.setState({ user: person('bob') });
  await until(() => expect(surface().hasPasskey).toBe(false));
  answer(person('ann', 'other', 'late'));
  await late;
  await look();
  expect(surface().hasPasskey).toBe(false);
});

test('a removal that ends halfway leaves what is left', async () => {
  await start(person('ann', 'a', 'b', 'c'));
  const failure = new Error('refused');
  calls.unlinkPasskey.mockResolvedValueOnce().mockRejectedValueOnce(failure);
  await expect(surface().removePasskey()).rejects.toBe(failure);
  await until(() => expect(surface().credentialIds).toEqual(['b', 'c']));
  expect(calls.unlinkPasskey).toHaveBeenCalledTimes(2);
});
