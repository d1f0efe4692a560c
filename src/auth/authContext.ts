import { createContext, useContext } from 'react';
import type { Hex } from '@/lib/hex';
import type { VenueSignature } from '@/signing/keys/signature';

export type AuthStatus = 'loading' | 'authenticated' | 'unauthenticated';
export type AuthMode = 'privy' | 'mock';
export type OAuthProviderName = 'google' | 'apple';

/**
 * Who is signed in, and the only way to ask for their signature.
 * The record is replaced only when a field changes; an operation keeps its identity while
 * what it depends on is the same, so a new `signTypedData` means a new signer.
 */
export interface AuthContextValue {
  /** "loading" until it is settled who is signed in; the fields below are absent until then. */
  status: AuthStatus;
  mode: AuthMode;
  /** Trimmed and in lower case. */
  email?: string;
  /** The login service's id of the user. */
  subject?: string;
  /** The account's main wallet. */
  walletAddress?: string;
  /** True once the backend knows that wallet as this user's. */
  walletLinked: boolean;
  /** A sign-in or wallet problem to show while it lasts. */
  error?: string;

  beginEmailLogin: (email: string) => Promise<void>;
  /** Takes the code that was sent for the last `beginEmailLogin`. */
  completeEmailLogin: (code: string) => Promise<void>;
  /** Answers the user's e-mail address, else the wallet address, else nothing. */
  loginWithOAuth: (provider: OAuthProviderName) => Promise<string | undefined>;
  /** Takes the id of a wallet shortcut; answers the wallet's address. */
  loginWithExternalWallet: (wallet: string) => Promise<string>;
  logout: () => Promise<void>;
  /** Signs only documents that one of the app's own validators has let through. */
  signTypedData: (typedData: object) => Promise<VenueSignature>;
  /** An EIP-191 personal message; answers "0x" and 130 hex digits. */
  signMessage: (message: string) => Promise<Hex>;
}

export const AuthContext = createContext<AuthContextValue | null>(null);

export function useAuth(): AuthContextValue {
  const value = useContext(AuthContext);
  if (!value) throw new Error('useAuth must be used within an AuthProvider');
  return value;
}

export function useIsAuthenticated(): boolean {
  return useAuth().status === 'authenticated';
}
