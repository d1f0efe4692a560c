import type { LoginWallet } from '@contract/login';
import { attempt } from '@/core/attempt';

/** The page of the login service that holds the user's key, as its client has it. */
export interface WalletPage {
  /** Whether it answers in time. */
  ping(timeoutMs: number): Promise<boolean>;
  reload(): void;
}

const PING_MS = 1000;

/**
 * The client loads that page at its start, and again only when the app comes back to the front: after
 * one bad moment of the network the wallet would sign nothing until then. Here it is loaded again, for
 * the next try, whenever the wallet has failed and the page is silent.
 */
export function withWalletPage(wallet: LoginWallet, page: WalletPage): LoginWallet {
  const watched = <Answer>(answer: Promise<Answer>): Promise<Answer> =>
    answer.catch((error: unknown) => {
      attempt(async () => (await page.ping(PING_MS)) || page.reload());
      throw error;
    });
  return {
    address: wallet.address,
    async getProvider() {
      const provider = await watched(wallet.getProvider());
      return { request: (call) => watched(provider.request(call)) };
    },
  };
}
