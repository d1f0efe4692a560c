import type { LoginAdapter, loginPaths, LoginUser, SandboxSession } from '@contract/login';
import { utf8ToBytes } from '@noble/hashes/utils.js';
import createClient from 'openapi-fetch';
import { createStore } from 'zustand/vanilla';
import { answerOf } from '@/core/backend/api';
import { API_DEADLINE_MS, fetchWholeWithDeadline } from '@/core/timers/deadlines';
import { base64Url } from '@/lib/base64';
import { makePasskey } from '@/platform/passkeys';
import { randomBytes } from '@/platform/randomBytes';
import { tabStore } from '@/platform/tabStore';
import { env } from '@/settings/hosts';
import { SANDBOX_MARKER } from '@/settings/sandboxOrigin';
import { emailOfPrivyUser } from './loginUser';
import { restoreSession } from './restoreSession';

const TOKEN_KEY = `${SANDBOX_MARKER}.login`;

/** The sandbox's login service. */
export function createSandboxLogin() {
  const store = createStore<{ ready: boolean; session: SandboxSession | null }>(() => ({
    ready: false,
    session: null,
  }));
  const api = createClient<loginPaths>({
    baseUrl: env.apiBaseUrl,
    fetch: (request) =>
      fetchWholeWithDeadline(request, { signal: request.signal }, API_DEADLINE_MS),
  });
  let token: string | null = null;
  api.use({
    onRequest({ request }) {
      if (token) request.headers.set('Authorization', `Bearer ${token}`);
    },
  });

  const restored = restore();

  /** Without an answer nobody is ready: it is asked for until it comes, as with the real service. */
  async function restore(): Promise<void> {
    token = await tabStore.get(TOKEN_KEY).catch(() => null);
    if (!token) return store.setState({ ready: true });
    await readUser().catch(() => {});
    if (store.getState().ready) return;
    const end = restoreSession({
      initialize: async () => {},
      getAccessToken: async () => token,
      user: { get: readUser },
    });
    const endWatch = store.subscribe(() => {
      endWatch();
      end();
    });
  }

  async function readUser(): Promise<LoginUser> {
    const answer = await api.GET('/login/session');
    if (answer.response.status === 401) store.setState({ ready: true, session: null });
    const session = await answerOf(Promise.resolve(answer));
    store.setState({ ready: true, session });
    return session.user;
  }

  async function open(session: SandboxSession): Promise<LoginUser> {
    token = session.token;
    await tabStore.set(TOKEN_KEY, token);
    store.setState({ ready: true, session });
    return session.user;
  }

  function keepUser(user: LoginUser): LoginUser {
    const { session } = store.getState();
    if (session) store.setState({ session: { ...session, user } });
    return user;
  }

  /** The last one that was asked for: a signature alone does not say what was signed. */
  let signInMessage = '';

  const calls: Omit<LoginAdapter, 'ready' | 'user' | 'wallets'> = {
    error: null,
    async getAccessToken() {
      await restored;
      return store.getState().session?.token ?? null;
    },
    async sendCode(email) {
      await answerOf(api.POST('/login/code', { body: { email } }));
    },
    async loginWithCode(email, code) {
      await open(await answerOf(api.POST('/login/session', { body: { email, code } })));
    },
    loginWithOAuth: async (provider) =>
      open(await answerOf(api.POST('/login/session', { body: { provider } }))),
    async siweMessage({ address, chainId, walletClientType }, { domain, uri }) {
      const body = { address, chainId, walletClientType, domain, uri };
      const { message } = await answerOf(api.POST('/login/siwe', { body }));
      signInMessage = message;
      return message;
    },
    async loginWithSiwe({ signature }) {
      const body = { message: signInMessage, signature };
      await open(await answerOf(api.POST('/login/session', { body })));
    },
    async logout() {
      await answerOf(api.DELETE('/login/session'));
      token = null;
      await tabStore.remove(TOKEN_KEY);
      store.setState({ session: null });
    },
    refreshUser: readUser,
    async linkPasskey({ relyingParty }) {
      const owner = store.getState().session?.user;
      if (!owner) throw new Error('Nobody is signed in.');
      const credentialId = await makePasskey({
        rpId: new URL(relyingParty).hostname,
        challenge: base64Url(randomBytes(32)),
        userId: base64Url(utf8ToBytes(owner.id)),
        userName: emailOfPrivyUser(owner) ?? owner.id,
      });
      const { user } = await answerOf(api.POST('/login/passkeys', { body: { credentialId } }));
      return keepUser(user);
    },
    passkeyLinkStatus: 'initial',
    async unlinkPasskey({ credentialId }) {
      const { user } = await answerOf(api.DELETE('/login/passkeys', { body: { credentialId } }));
      keepUser(user);
    },
    signOnramp: (body) => answerOf(api.POST('/login/onramp', { body })),
    onrampStatus: ({ transactionId: id }) =>
      answerOf(api.GET('/login/onramp/{id}', { params: { path: { id } } })),
  };

  const provider: Awaited<ReturnType<LoginAdapter['wallets'][number]['getProvider']>> = {
    request: async (body) => (await answerOf(api.POST('/login/wallet', { body }))).result,
  };

  return { store, calls, getProvider: async () => provider };
}
