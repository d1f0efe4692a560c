import { currentIntentSessionGeneration, sessionWatch } from '@/core/intentSession';
import { t } from '@/i18n/translator';
import { ask } from '@/platform/dialogs';
import type { ExitOwner } from './exitOwner';

/** Whoever looks at the screen. */
export interface ExitUser {
  walletAddress?: string;
  subject?: string;
}

interface ExitQuestion {
  title: string;
  message: string;
  confirm: string;
}

/**
 * Asks whether to close or cancel. Answers in whose name it was confirmed. Null: it was not, or
 * somebody else is signed in by then, since a question may outlive its user.
 *
 * Who leaves all as it is never taps the word that cancels an order: in most languages it would
 * say the opposite.
 */
export async function confirmExit(
  { walletAddress: wallet, subject }: ExitUser,
  { confirm, ...text }: ExitQuestion,
): Promise<ExitOwner | null> {
  const isSameUser = sessionWatch();
  const answer = await ask({
    ...text,
    buttons: [
      { key: 'cancel', label: t('common:cancel'), kind: 'cancel' },
      { key: 'confirm', label: confirm, kind: 'destructive' },
    ],
  });
  if (answer !== 'confirm' || !isSameUser()) return null;
  return { wallet, subject, generation: currentIntentSessionGeneration() };
}
