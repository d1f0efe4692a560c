import type { LoginAdapter } from '@contract/login';
import type { AuthStatus } from '../authContext';
import { emailOfPrivyUser, externalWalletOfPrivyUser, subjectOf } from './loginUser';

/** What the bridge has learned, beside what the login service says. */
export interface BridgeState {
  /**
   * The service still holds a user who has signed out on this device. Null until the device's
   * record of it has been read.
   */
  isSignedOutHere: boolean | null;
  /**
   * The service takes too long to say who was signed in: the app offers the sign-in meanwhile.
   * Whoever it names later is signed in then.
   */
  isServiceSilent: boolean;
  /** Learned during a sign-in, for users whose record names no address. */
  rememberedEmail: { subject?: string; email: string } | null;
  /** The account that the embedded wallet itself reports. */
  embeddedAccount: { subject: string; forWallet: string; address: string } | null;
  /** The wallet that the backend knows as this user's. */
  link: { subject: string; address: string } | null;
  error: string | null;
  /** For whom the state of the user before is gone. */
  settledSubject: string | null;
  settledWallet: { subject: string; wallet: string } | null;
}

export const INITIAL_STATE: BridgeState = {
  isSignedOutHere: null,
  isServiceSilent: false,
  rememberedEmail: null,
  embeddedAccount: null,
  link: null,
  error: null,
  settledSubject: null,
  settledWallet: null,
};

export interface AuthSession {
  isReady: boolean;
  hasUser: boolean;
  subject?: string;
  email?: string;
  /** In lower case, like the embedded one. */
  externalWallet?: string;
  embeddedWallet?: string;
  /** The account's main wallet. */
  walletAddress?: string;
  isLinked: boolean;
  status: AuthStatus;
}

export function authSessionOf(
  login: Pick<LoginAdapter, 'ready' | 'user' | 'wallets'>,
  state: BridgeState,
): AuthSession {
  const isAnswered = login.ready || (state.isServiceSilent && login.user !== null);
  const isReady = isAnswered && state.isSignedOutHere !== null;
  const user = state.isSignedOutHere === false ? login.user : null;
  if (!user) {
    const status = isReady || state.isServiceSilent ? 'unauthenticated' : 'loading';
    return { isReady, hasUser: false, isLinked: false, status };
  }

  const subject = subjectOf(user);
  const externalWallet = externalWalletOfPrivyUser(user);
  const embeddedWallet = login.wallets[0]?.address.toLowerCase();
  const { embeddedAccount, rememberedEmail, link } = state;
  const isOwnAccount =
    embeddedAccount?.subject === subject && embeddedAccount?.forWallet === embeddedWallet;
  const walletAddress = externalWallet ?? (isOwnAccount ? embeddedAccount?.address : undefined);
  const isOwnEmail = !rememberedEmail?.subject || rememberedEmail.subject === subject;

  return {
    isReady,
    hasUser: true,
    subject,
    email: emailOfPrivyUser(user) ?? (isOwnEmail ? rememberedEmail?.email : undefined),
    externalWallet,
    embeddedWallet,
    walletAddress,
    isLinked:
      !!walletAddress &&
      link?.subject === subject &&
      link?.address.toLowerCase() === walletAddress.toLowerCase(),
    status: isReady && isSettled(state, subject, embeddedWallet) ? 'authenticated' : 'loading',
  };
}

/** Until then no screen may see the new user: it still holds what the last one saw. */
function isSettled(state: BridgeState, subject?: string, wallet?: string): boolean {
  if (!subject) return true;
  if (state.settledSubject !== subject) return false;
  const settled = state.settledWallet;
  return !wallet || (settled?.subject === subject && settled.wallet === wallet);
}
