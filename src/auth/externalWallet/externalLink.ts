import type { Me } from '@contract/backend';
import { api } from '@/core/backend/api';

const LINK_ATTEMPTS = 6;
const FIRST_PAUSE_MS = 1500;

/** Final: asking again would bring the same answer. */
export class ExternalLinkRefusedError extends Error {
  override name = 'ExternalLinkRefusedError';

  constructor(
    message: string,
    readonly code: string,
  ) {
    super(message);
  }
}

/**
 * Tells the backend of a wallet that the login service has seen a signature of. Only a backend that
 * is away is asked again.
 * @param isWanted false once the user has signed out
 */
export async function linkExternalWalletWithRetry(
  walletAddress: string,
  isWanted: () => boolean,
): Promise<Me> {
  for (let attempt = 0; ; attempt++) {
    const { data, error, response } = await api.POST('/v1/auth/wallet-link-external', {
      body: { walletAddress },
    });
    if (data) return data;
    const { code, message = "Couldn't connect your wallet.", retryable } = error?.error ?? {};
    // A gateway's failure has no code of the backend's.
    if (code && !retryable && response.status < 500) {
      throw new ExternalLinkRefusedError(message, code);
    }
    if (attempt === LINK_ATTEMPTS - 1) throw new Error(message);
    await new Promise((resolve) => setTimeout(resolve, FIRST_PAUSE_MS * 2 ** Math.min(attempt, 3)));
    if (!isWanted()) throw new Error(message);
  }
}
