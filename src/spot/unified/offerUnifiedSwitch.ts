import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { sessionWatch } from '@/core/intentSession';
import {
  submitAgentSetAbstraction,
  submitUserSetAbstraction,
  type SignTypedData,
} from '@/execution/posting/venueSubmits';
import { t } from '@/i18n/translator';
import { ask } from '@/platform/dialogs';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import { fetchAccountModeRaw, refreshAccountMode } from '@/venue/userAccount';
import { changeUnifiedPrompt, readUnifiedPrompt } from './unifiedPrompt';

export type UnifiedSwitchOutcome =
  /** The account has one balance for all, or is of a kind that is not offered to change. */
  | 'already'
  | 'switched'
  /** The user does not want to, or is gone. */
  | 'declined'
  /** The choice could not be kept, or the venue refuses. Nothing has changed. */
  | 'refused'
  /** The kind of account could not be told, so nothing was done. */
  | 'unreadable';

type Choice = 'switch' | 'later';

/**
 * Moves an existing account to the unified mode, which cannot be undone. What was chosen is on the
 * device before anything is signed.
 */
export async function offerUnifiedSwitch(
  user: string,
  signTypedData: SignTypedData,
  choose: () => Promise<Choice | null> = askUnified,
): Promise<UnifiedSwitchOutcome> {
  const isSameUser = sessionWatch();
  const note = (change: Parameters<typeof changeUnifiedPrompt>[1]) =>
    changeUnifiedPrompt(user, change).then(
      () => true,
      () => false,
    );

  const mode = await fetchAccountModeRaw(user).catch(() => null);
  if (mode === null) return 'unreadable';
  if (mode === 'unifiedAccount' || mode === 'portfolioMargin') {
    await note({ done: true });
    return 'already';
  }
  const choice = await choose();
  // A page that has opened over the question is no answer: it is asked again.
  if (!choice || !isSameUser()) return 'declined';
  if (!(await note({ choice }))) return 'refused';
  // The trading key would be that of whoever is signed in now.
  if (choice !== 'switch' || !isSameUser()) return 'declined';

  const result =
    mode === 'default'
      ? await submitAgentSetAbstraction('u', getAgentWalletStore().signer().signAction)
      : await submitUserSetAbstraction(user, signTypedData);
  if (!result.ok) {
    await note({ choice: null });
    return 'refused';
  }
  await note({ done: true });
  await refreshAccountMode(user);
  invalidate(queryKeys.builderFee);
  return 'switched';
}

/** The switches that run, by wallet. */
const switching = new Map<string, Promise<UnifiedSwitchOutcome>>();

/**
 * For a wallet that the app signs with by itself: its user has no second balance to decide about.
 * All who ask while a switch runs get its outcome.
 */
export function switchEmbeddedToUnifiedNow(
  user: string,
  signTypedData: SignTypedData,
): Promise<UnifiedSwitchOutcome> {
  const wallet = user.toLowerCase();
  const running =
    switching.get(wallet) ?? switchNow(user, signTypedData).finally(() => switching.delete(wallet));
  switching.set(wallet, running);
  return running;
}

async function switchNow(
  user: string,
  signTypedData: SignTypedData,
): Promise<UnifiedSwitchOutcome> {
  const prompt = await readUnifiedPrompt(user);
  if (!prompt) return 'unreadable';
  if (prompt.done) return 'already';
  return offerUnifiedSwitch(user, signTypedData, async () => 'switch');
}

const askUnified = () =>
  ask<Choice>({
    title: t('qel:accountType.switchTitle'),
    message: t('qel:accountType.switchBody'),
    buttons: [
      { key: 'later', label: t('qel:accountType.notNow'), kind: 'cancel' },
      { key: 'switch', label: t('qel:accountType.switchCta') },
    ],
    dismissible: false,
  });
