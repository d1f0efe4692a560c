import type { Call } from './backend';
import type { Addr, Dec, Empty, Hex } from './notation';

/** The one seam to the login and embedded-wallet service, and what the sandbox's own speaks. */

export interface EmailAccount {
  type: 'email';
  address: string;
}

export interface OAuthAccount {
  type: 'google_oauth' | 'apple_oauth';
  email: string;
}

export interface PasskeyAccount {
  type: 'passkey';
  credential_id: string;
}

/**
 * External when `chain_type` is `ethereum` or absent, `wallet_client_type` is not `privy` and
 * `connector_type` is not `embedded`.
 */
export interface WalletAccount {
  type: 'wallet';
  address: Addr;
  chain_type?: string;
  wallet_client_type?: string;
  connector_type?: string;
}

export type LinkedAccount = EmailAccount | OAuthAccount | PasskeyAccount | WalletAccount;

export interface LoginUser {
  /** The subject. */
  id: string;
  linked_accounts: LinkedAccount[];
  /** The next three stand in for a missing linked account. */
  email?: { address: string };
  google?: { email: string };
  apple?: { email: string };
}

/** What a wallet is asked to do. The document of the last one is JSON text. */
export type WalletRequest =
  | { method: 'eth_accounts'; params?: [] }
  | { method: 'personal_sign'; params: [message: Hex, address: Addr] }
  | { method: 'eth_signTypedData_v4'; params: [address: Addr, document: string] };

export interface WalletProvider {
  request(request: WalletRequest): Promise<unknown>;
}

export interface LoginWallet {
  address: Addr;
  getProvider(): Promise<WalletProvider>;
}

export type OAuthProvider = 'google' | 'apple';

export interface SiweWallet {
  /** Checksummed. */
  address: Addr;
  chainId: 'eip155:42161' | 'eip155:421614';
  connectorType: 'wallet_connect';
  walletClientType: string;
}

export interface OnrampRequest {
  address: Addr;
  config: {
    currencyCode: string;
    paymentMethod: string;
    quoteCurrencyAmount: number;
    uiConfig: { theme: 'dark' };
  };
  useSandbox: boolean;
}

export interface OnrampCheckout {
  signedUrl: string;
  externalTransactionId: string;
}

export interface OnrampTransaction {
  status: string;
  id?: string;
  cryptoTransactionId?: string;
  failureReason?: string;
  createdAt?: string;
  updatedAt?: string;
  baseCurrencyAmount?: number | Dec;
  quoteCurrencyAmount?: number | Dec;
  feeAmount?: number | Dec;
  networkFeeAmount?: number | Dec;
}

/** Members may be new objects with the same content at any time: compare content, not identity. */
export interface LoginAdapter {
  /** False until a stored session is restored or ruled out. */
  ready: boolean;
  /** Null while nobody is signed in. */
  user: LoginUser | null;
  /** The last error, for the developer page. */
  error: unknown;
  /** Embedded Ethereum wallets; only the first is used. */
  wallets: LoginWallet[];
  /** The backend's bearer token. */
  getAccessToken(): Promise<string | null>;
  sendCode(email: string): Promise<void>;
  loginWithCode(email: string, code: string): Promise<void>;
  /** A message with `cancel`, `dismiss`, `abort` or `closed` is a cancellation. */
  loginWithOAuth(provider: OAuthProvider): Promise<LoginUser>;
  siweMessage(wallet: SiweWallet, site: { domain: string; uri: string }): Promise<string>;
  loginWithSiwe(answer: { signature: Hex }): Promise<void>;
  logout(): Promise<void>;
  refreshUser(): Promise<LoginUser | null>;
  linkPasskey(options: { relyingParty: string }): Promise<LoginUser | void>;
  /** Busy: `generating-challenege` (spelled so), `awaiting-passkey`, `submitting-response`. */
  passkeyLinkStatus: string;
  /** One call for each passkey. */
  unlinkPasskey(options: { credentialId: string; removeAsMfa: true }): Promise<void>;
  signOnramp(request: OnrampRequest): Promise<OnrampCheckout>;
  /** Fails with the code `failed_to_fetch_moonpay_transaction_status` for an unknown id. */
  onrampStatus(query: {
    transactionId: string;
    useSandbox: boolean;
  }): Promise<OnrampTransaction | void>;
}

/** What the sandbox answers to a login and to `GET /login/session`. */
export interface SandboxSession {
  token: string;
  user: LoginUser;
  wallets: Addr[];
}

export type SandboxLoginRequest =
  | { email: string; code: string }
  | { provider: OAuthProvider }
  /** A message of `/login/siwe`, as the wallet has signed it. */
  | { message: string; signature: Hex };

export type SiweRequest = Omit<SiweWallet, 'connectorType'> & { domain: string; uri: string };

/**
 * The sandbox's login service. All need the bearer token but the code, the new session, the sign-in
 * message and the link.
 */
export interface loginPaths {
  '/login/code': { post: Call<Empty, { body: { email: string } }> };
  '/login/session': {
    post: Call<SandboxSession, { body: SandboxLoginRequest }>;
    get: Call<SandboxSession>;
    delete: Call<Empty>;
  };
  '/login/siwe': { post: Call<{ message: string }, { body: SiweRequest }> };
  /** Takes the links that open a wallet app on a phone. */
  '/login/open': { post: Call<Empty, { body: { link: string } }> };
  '/login/wallet': { post: Call<{ result: Addr[] | Hex }, { body: WalletRequest }> };
  '/login/passkeys': {
    post: Call<{ user: LoginUser }, { body: { credentialId: string } }>;
    delete: Call<{ user: LoginUser }, { body: { credentialId: string } }>;
  };
  '/login/onramp': { post: Call<OnrampCheckout, { body: OnrampRequest }> };
  '/login/onramp/{id}': { get: Call<OnrampTransaction, { path: { id: string } }> };
}
