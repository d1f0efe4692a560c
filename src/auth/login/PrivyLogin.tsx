import type { LoginAdapter, LoginUser, LoginWallet, OnrampTransaction } from '@contract/login';
import {
  PrivyProvider,
  useEmbeddedEthereumWallet,
  useLoginWithEmail,
  useLoginWithOAuth,
  useLoginWithSiwe,
  usePrivy,
  usePrivyClient,
  useUnlinkPasskey,
} from '@privy-io/expo';
import { useLinkWithPasskey } from '@privy-io/expo/passkey';
import { useEffect, type ReactNode } from 'react';
import { authConfig } from '@/settings/auth';
import { LoginContext } from './loginAdapter';
import { restoreSession } from './restoreSession';
import { withWalletPage } from './walletPage';

/** The login and embedded-wallet service, through its own client. */
export function PrivyLogin({ children }: { children: ReactNode }) {
  return (
    <PrivyProvider
      appId={authConfig.privyAppId}
      clientId={authConfig.privyClientId || undefined}
      config={{ embedded: { ethereum: { createOnLogin: 'users-without-wallets' } } }}
    >
      <PrivyAdapter>{children}</PrivyAdapter>
    </PrivyProvider>
  );
}

function PrivyAdapter({ children }: { children: ReactNode }) {
  const client = usePrivyClient();
  const { isReady, user, error, getAccessToken } = usePrivy();
  const { wallets } = useEmbeddedEthereumWallet();
  const { sendCode, loginWithCode } = useLoginWithEmail();
  const { login } = useLoginWithOAuth();
  const { generateSiweMessage, loginWithSiwe } = useLoginWithSiwe();
  const { linkWithPasskey, state: passkeyLink } = useLinkWithPasskey();
  const { unlink } = useUnlinkPasskey();

  const isNobodyIn = user === null;
  useEffect(() => (isNobodyIn ? restoreSession(client) : undefined), [client, isNobodyIn]);

  const { moonpay } = client.funding;

  const adapter: LoginAdapter = {
    ready: isReady,
    user: user as LoginUser | null,
    error,
    wallets: wallets.map((wallet) => withWalletPage(wallet as LoginWallet, client.embeddedWallet)),
    getAccessToken,
    async sendCode(email) {
      await sendCode({ email });
    },
    async loginWithCode(email, code) {
      await loginWithCode({ email, code });
    },
    async loginWithOAuth(provider) {
      const signedIn = await login({ provider });
      // The client answers nothing when its window was closed.
      if (!signedIn) throw new Error('The sign-in window was closed.');
      return signedIn as LoginUser;
    },
    siweMessage: (wallet, from) => generateSiweMessage({ wallet, from }),
    async loginWithSiwe({ signature }) {
      await loginWithSiwe({ signature });
    },
    // The one of `usePrivy` first asks the wallet's page, and while that is silent the user stays.
    logout: () => client.auth.logout(),
    refreshUser: async () => (await client.user.get()).user as LoginUser,
    linkPasskey: async (options) => (await linkWithPasskey(options)) as LoginUser | undefined,
    passkeyLinkStatus: passkeyLink.status,
    unlinkPasskey: unlink,
    signOnramp: (request) => moonpay.sign(request as Parameters<typeof moonpay.sign>[0]),
    onrampStatus: async (query) =>
      (await moonpay.getTransactionStatus(query)) as OnrampTransaction | undefined,
  };

  return <LoginContext value={adapter}>{children}</LoginContext>;
}
