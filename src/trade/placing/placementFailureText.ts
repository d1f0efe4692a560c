import type { Translate } from '@/i18n/keys';
import { userMessage } from '@/i18n/userMessage';

/** Why nothing was placed, or why nobody knows, for the user to read. */
export const placementFailureText = (error: unknown, t: Translate): string =>
  error instanceof SetUpError
    ? error.message
    : userMessage(error, t, t('qel:terminal.orderFailedFallback'));

/** The user could not be made ready to trade. The message is for them to read. */
class SetUpError extends Error {
  override name = 'SetUpError';
}

/** Makes the user ready to trade. An account without funds cannot be. */
export async function makeReady(setUp: () => Promise<unknown>, t: Translate): Promise<void> {
  await setUp().catch((error: unknown) => {
    const isUnfunded = error instanceof Error && /deposit/i.test(error.message);
    throw new SetUpError(
      isUnfunded
        ? t('qel:terminal.depositFirst')
        : userMessage(error, t, t('qel:terminal.setupFailed')),
    );
  });
}
