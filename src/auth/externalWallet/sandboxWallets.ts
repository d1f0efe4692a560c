import type { loginPaths } from '@contract/login';
import createClient from 'openapi-fetch';
import { answerOf } from '@/core/backend/api';
import { WALLETCONNECT_METADATA } from '@/settings/externalWallets';
import { APP_SHARE_URL, env } from '@/settings/hosts';
import type { WalletClient } from './signClient.types';

export const SANDBOX_CLIENT_OPTIONS = {
  relayUrl: `${env.apiBaseUrl.replace(/^http/, 'ws')}/relay`,
  metadata: {
    ...WALLETCONNECT_METADATA,
    // In a browser the client compares it with the page's own.
    url: typeof location === 'undefined' ? APP_SHARE_URL : location.origin,
  },
};

/** No browser opens the links of a phone's apps: the sandbox has the wallets, and takes them. */
export async function openSandboxWallet(link: string): Promise<void> {
  const api = createClient<loginPaths>({ baseUrl: env.apiBaseUrl });
  await answerOf(api.POST('/login/open', { body: { link } }));
}

/** Otherwise each request waits for a public host to vouch for the page. */
export function skipVerification({ core: { verify } }: WalletClient): void {
  verify.register = async () => '';
  verify.resolve = async () => undefined as never;
}
