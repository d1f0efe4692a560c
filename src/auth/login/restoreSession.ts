import { createRetry } from '@/core/backend/retry';
import { inTime } from '@/core/timers/inTime';

/** What it needs of the login client. */
export interface StartedClient {
  /** Learns how the service is set up. Does nothing once it has. */
  initialize(): Promise<void>;
  /** Null when the device keeps nobody's session. */
  getAccessToken(): Promise<string | null>;
  /** The client tells its user by itself. */
  user: { get(): Promise<unknown> };
}

const ATTEMPT_MS = 15_000;
const RETRY_PAUSES = { longestMs: 30_000 };

/**
 * The client asks only once, while it starts, who is signed in. Without a network just then its user
 * would be nobody until the next start, and nobody new could get a wallet: this asks until it is
 * answered. Answers what ends it, for when the user is known.
 */
export function restoreSession(client: StartedClient): () => void {
  /** Once it is, a session that appears belongs to a sign-in that is still under way. */
  let isNobodys = false;
  let isOver = false;

  async function restore() {
    isNobodys ||= (await client.getAccessToken()) === null;
    await client.initialize();
    if (!isNobodys && !isOver) await client.user.get();
  }
  const attempt = () =>
    inTime(restore(), ATTEMPT_MS, () => new Error('The login service did not answer.')).catch(
      () => {
        if (!isOver) retry.failed();
      },
    );
  const retry = createRetry(() => void attempt(), RETRY_PAUSES);
  // The client's own attempt is under way.
  retry.failed();
  return () => {
    isOver = true;
    retry.end();
  };
}
