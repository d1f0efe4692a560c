import type { LoginAdapter } from '@contract/login';
import { createStore } from 'zustand/vanilla';
import type { AuthToken } from '@/core/backend/authToken';
import { inTime } from '@/core/timers/inTime';
import { inTimeInFront } from '@/core/timers/inTimeInFront';
import {
  beginAuthTeardown,
  currentAgentKeyBindingGeneration,
  deleteScopedKey,
  getAgentKeyScope,
  hasScopedKey,
  invalidateAgentKeyBindings,
  noteNewAuthSessionEpoch,
  setAgentKeyScope,
} from '@/signing/keys/agentKeyScope';
import type { AuthContextValue } from '../authContext';
import { abortAllExternalSignRequests } from '../externalWallet/externalSignRequests';
import { INITIAL_STATE, type AuthSession, type BridgeState } from '../login/authSession';
import { emailOfPrivyUser, subjectOf } from '../login/loginUser';
import { createWalletLinker } from '../wallet/walletLinker';
import { resolveAccount, type LiveWallet } from '../wallet/walletSigner';
import {
  purgePrivateQueries,
  purgePrivateStateSync,
  resetPrivateStateAtAuthBoundary,
} from './boundaryReset';
import { runSessionEndTasks } from './sessionEnd';
import { hydrateSignedOutHere, persistSignedOutHere } from './signedOutHere';

/** How long a sign-out waits for what it would like to have: without a network too it has to end. */
const ENDING_TOKEN_MS = 3000;
const SERVICE_LOGOUT_MS = 10_000;

/** The login service's own requests may hang for ever: no form and no start waits that long. */
const SEND_CODE_MS = 15_000;
const SIGN_IN_MS = 30_000;
const SERVICE_START_MS = 15_000;

type SignInAndOut = Pick<
  AuthContextValue,
  'beginEmailLogin' | 'completeEmailLogin' | 'loginWithOAuth' | 'loginWithExternalWallet' | 'logout'
>;

/**
 * Turns the login service's session into the app's own, and keeps one person's state from the
 * next. Whatever it waits for may come home when its session has long ended.
 *
 * Each `on…` function is told of one change, after a drawing and in the order in which they stand.
 */
export function createAuthBridge() {
  const state = createStore<BridgeState>(() => INITIAL_STATE);
  const change = (next: Partial<BridgeState>) => state.setState(next);

  let login: LoginAdapter;
  let session: AuthSession;
  const live: LiveWallet = {
    session: () => session,
    wallet: () => login.wallets[0],
    provider: null,
  };
  const linker = createWalletLinker({
    onLinked: (link) => change({ link, error: null }),
    onTrouble: (error) => change({ error }),
  });

  const hydrated = hydrateSignedOutHere().then((isSignedOutHere) => change({ isSignedOutHere }));

  /** Kept for what has to be sent in a user's name when that user has gone. */
  let lastToken: { subject: string; token: string } | null = null;
  let lastSubject: string | undefined;
  let lastWallet: BridgeState['settledWallet'] = null;
  let hadUser = false;
  let isLoggingOut = false;
  /** Whom the service names meanwhile has just been let in, and did not stay behind. */
  let isSigningIn = false;
  let pendingEmail = '';

  async function accessToken(): Promise<AuthToken> {
    await hydrated;
    const { subject } = session;
    if (state.getState().isSignedOutHere) return null;
    const token = await login.getAccessToken();
    // Whoever asked did so in the name of somebody who is gone.
    if (subject && subject !== session.subject) return null;
    if (token && session.subject) lastToken = { subject: session.subject, token };
    return token;
  }

  function takeLastToken(subject: string | undefined): string | null {
    const known = lastToken;
    lastToken = null;
    return known && known.subject === subject ? known.token : null;
  }

  function setSignedOutHere(isSignedOutHere: boolean): void {
    if (state.getState().isSignedOutHere === isSignedOutHere) return;
    change({ isSignedOutHere });
    persistSignedOutHere(isSignedOutHere);
  }

  const logoutOfService = () =>
    inTime(
      login.logout(),
      SERVICE_LOGOUT_MS,
      () => new Error('The login service did not answer the sign-out.'),
    );

  /** A user who stayed behind after a failed sign-out stands in the way of the next one. */
  async function endLeftoverLogin(): Promise<void> {
    if (state.getState().isSignedOutHere && login.user) await logoutOfService().catch(() => {});
  }

  const answered = <T>(answer: Promise<T>, deadlineMs: number) =>
    inTimeInFront(answer, deadlineMs, () => new Error('The login service did not answer.'));

  /** Whoever is let in too late for the form is signed in all the same. */
  async function signIn<T>(enter: () => Promise<T>): Promise<T> {
    change({ error: null });
    await endLeftoverLogin();
    isSigningIn = true;
    const entered = enter()
      .then((answer) => {
        setSignedOutHere(false);
        return answer;
      })
      .finally(() => (isSigningIn = false));
    return answered(entered, SIGN_IN_MS);
  }

  /** For a change that the app did not ask for. Resolves when the next user may be shown. */
  async function forgetUser(): Promise<void> {
    purgePrivateStateSync();
    invalidateAgentKeyBindings();
    live.provider = null;
    change({ embeddedAccount: null, link: null, error: null });
    void setAgentKeyScope(null);
    await purgePrivateQueries();
  }

  const operations: SignInAndOut = {
    async beginEmailLogin(email) {
      change({ error: null });
      pendingEmail = email.trim().toLowerCase();
      await answered(login.sendCode(pendingEmail), SEND_CODE_MS);
    },

    async completeEmailLogin(code) {
      await signIn(() => login.loginWithCode(pendingEmail, code.trim()));
      if (pendingEmail) {
        change({ rememberedEmail: { subject: session.subject, email: pendingEmail } });
      }
    },

    async loginWithOAuth(provider) {
      const user = await signIn(() => login.loginWithOAuth(provider));
      const email = emailOfPrivyUser(user);
      if (email) change({ rememberedEmail: { subject: subjectOf(user), email } });
      return email ?? session.walletAddress;
    },

    async loginWithExternalWallet(walletId) {
      change({ error: null });
      const { loginWithExternalWallet } = await import('../externalWallet/externalLogin');
      return loginWithExternalWallet(walletId, {
        async siweMessage(wallet, site) {
          await endLeftoverLogin();
          return login.siweMessage(wallet, site);
        },
        loginWithSiwe: (answer, onSignedIn) =>
          signIn(() => login.loginWithSiwe(answer).then(onSignedIn)),
        // The wallet's user may take minutes to answer.
        assertNobodySignedIn() {
          if (session.hasUser) throw new Error('Somebody has signed in meanwhile.');
        },
      });
    },

    /** The order matters, and every step bears to run twice: a screen may have begun already. */
    async logout() {
      abortAllExternalSignRequests();
      beginAuthTeardown();
      // Should the app be closed before the rest is done, it must not open this account again.
      persistSignedOutHere(true);
      const keyDeletion = deleteTradingKey(session);
      const endingToken =
        takeLastToken(session.subject) ??
        (await inTime(login.getAccessToken(), ENDING_TOKEN_MS, () => new Error('late')).catch(
          () => null,
        ));
      await resetPrivateStateAtAuthBoundary(endingToken);
      invalidateAgentKeyBindings();
      await keyDeletion;
      // One that was just being written has come since.
      const isKeyGone = await deleteTradingKey(session);
      await setAgentKeyScope(null);
      linker.stop();
      live.provider = null;
      change({ link: null, embeddedAccount: null, rememberedEmail: null, error: null });
      isLoggingOut = true;
      // From here on the service's user does not count, whatever becomes of the service's logout.
      setSignedOutHere(true);
      await logoutOfService();
      if (!isKeyGone) throw new Error('The trading key could not be deleted from this device.');
    },
  };

  return {
    state,
    live,
    operations,
    accessToken,

    /** Before all that follows a drawing. */
    attach(nextLogin: LoginAdapter, nextSession: AuthSession): void {
      login = nextLogin;
      session = nextSession;
    },

    /** Answers what ends the wait. */
    onServiceStart(isStarted: boolean): () => void {
      if (isStarted) return () => {};
      const timer = setTimeout(() => change({ isServiceSilent: true }), SERVICE_START_MS);
      return () => clearTimeout(timer);
    },

    onServiceUser(isReady: boolean, hasServiceUser: boolean): void {
      if (!isReady || !state.getState().isSignedOutHere) return;
      if (!hasServiceUser) setSignedOutHere(false);
      else if (!isSigningIn) void endLeftoverLogin();
    },

    onSubject(isReady: boolean, subject: string | undefined): void {
      if (!isReady || subject === lastSubject) return;
      const previous = lastSubject;
      lastSubject = subject;
      const wasLoggingOut = isLoggingOut;
      isLoggingOut = false;
      const settle = () => {
        if (lastSubject === subject) change({ settledSubject: subject ?? null });
      };

      if (!previous) return settle();
      if (!subject && wasLoggingOut) {
        purgePrivateStateSync();
        return settle();
      }
      void runSessionEndTasks(takeLastToken(previous));
      change({ rememberedEmail: null });
      void forgetUser().then(settle);
    },

    onWallet(isReady: boolean, subject: string | undefined, wallet: string | undefined): void {
      if (!isReady || !subject || !wallet) return;
      const previous = lastWallet;
      const settledWallet = { subject, wallet };
      lastWallet = settledWallet;
      const settle = () => {
        if (lastWallet === settledWallet) change({ settledWallet });
      };

      const isOtherWallet = previous?.subject === subject && previous.wallet !== wallet;
      if (isOtherWallet) void forgetUser().then(settle);
      else settle();
    },

    /** So that there is a token of this user, should the service drop them without a word. */
    onTokenWanted(subject: string | undefined): void {
      if (subject) void accessToken().catch(() => {});
    },

    onUser(hasUser: boolean): void {
      if (hasUser && !hadUser) noteNewAuthSessionEpoch();
      hadUser = hasUser;
    },

    /** Binds the device's trading key to the user's wallet. Answers what voids it again. */
    onSigner({ subject, embeddedWallet, externalWallet }: Partial<AuthSession>): () => void {
      const generation = invalidateAgentKeyBindings();
      const isCurrent = () => currentAgentKeyBindingGeneration() === generation;

      async function bind(): Promise<void> {
        if (!subject) return;
        const wallet = externalWallet ?? (await reportedAccount());
        if (!wallet || !isCurrent()) return;
        await setAgentKeyScope({ subject, wallet }, { generation });
        if (externalWallet || !embeddedWallet || !isCurrent()) return;
        change({ embeddedAccount: { subject, forWallet: embeddedWallet, address: wallet } });
      }

      async function reportedAccount(): Promise<string | undefined> {
        const wallet = login.wallets[0];
        const provider = await wallet?.getProvider().catch(() => null);
        if (!wallet || !provider) return wallet?.address;
        const account = await resolveAccount(provider, wallet.address);
        if (isCurrent()) live.provider = provider;
        return account;
      }

      void bind();
      return () => void invalidateAgentKeyBindings();
    },

    onLinkWanted(isWanted: boolean, signMessage: AuthContextValue['signMessage']): void {
      if (isWanted) void linker.link(session, signMessage);
    },

    onOtherLink(): void {
      linker.stop();
      change({ link: null });
    },
  };
}

/** Answers whether it is gone: a device that refuses does not say so, only a look tells. */
async function deleteTradingKey(session: AuthSession): Promise<boolean> {
  const { subject, externalWallet, embeddedWallet } = session;
  const wallet = externalWallet ?? embeddedWallet;
  try {
    // While the wallet has not named its account, nobody is bound to the key that an earlier start left.
    if (!getAgentKeyScope() && subject && wallet) await setAgentKeyScope({ subject, wallet });
    await deleteScopedKey();
    return !(await hasScopedKey());
  } catch {
    return false;
  }
}
