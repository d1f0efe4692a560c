import type { SignClient } from '@walletconnect/sign-client';

export type WalletClient = Awaited<ReturnType<typeof SignClient.init>>;

/** What a wallet has agreed to. */
export type ApprovedSession = ReturnType<WalletClient['session']['get']>;

/** The client is large: it comes when somebody wants a wallet app. */
export type LoadSignClient = () => Promise<typeof SignClient>;
