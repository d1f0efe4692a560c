import { useNavigation } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { sessionWatch } from '@/core/intentSession';
import type { QelKey } from '@/i18n/keys';
import { t } from '@/i18n/translator';
import { UserError } from '@/i18n/userError';
import { userMessage } from '@/i18n/userMessage';
import { ask } from '@/platform/dialogs';
import { useAction } from '@/ui/controls/useAction';
import { useToast } from '@/ui/notices/toast';
import {
  isPasskeyCancelError,
  readPasskeySurface,
  type PasskeySurface,
} from '../identity/passkeySurface';
import { addPasskeyAsOwner, PasskeyInDoubtError, removePasskeyWithRule } from './passkeyChanges';
import { passkeyErrorDetail } from './passkeyErrorDetail';

const CHANGES = { add, remove };

/** Adds and removes the user's passkey for a page, one thing at a time. */
export function usePasskeyChange() {
  const { t: translate } = useTranslation('qel');
  const navigation = useNavigation();
  const [change, setChange] = useState<keyof typeof CHANGES>('add');
  const action = useAction(async (wanted: keyof typeof CHANGES) => {
    const surface = readPasskeySurface();
    if (!surface) return false;
    setChange(wanted);
    const isSameUser = sessionWatch();
    const isChanged = await CHANGES[wanted](surface, () => navigation.isFocused());
    if (isChanged && isSameUser()) {
      invalidate(queryKeys.me);
      useToast.getState().show(t(wanted === 'add' ? 'qel:passkey.added' : 'qel:passkey.removed'));
    }
    return isChanged;
  });
  return {
    running: action.busy ? change : null,
    /** What the user should read of the last change. */
    failure: action.error === null ? null : userMessage(action.error, translate),
    /** Answers whether there is a new one. */
    add: () => action.run('add'),
    remove: () => action.run('remove'),
  };
}

async function add(surface: PasskeySurface): Promise<boolean> {
  try {
    return await addPasskeyAsOwner(surface, t('qel:passkey.add'));
  } catch (error) {
    throw failed('passkey.addFailed', error);
  }
}

async function remove(surface: PasskeySurface, isPageInFront: () => boolean): Promise<boolean> {
  const removal = removePasskeyWithRule(surface, confirmWithoutPasskey, isPageInFront);
  const result = await removal.catch((error: unknown) => {
    if (isPasskeyCancelError(error)) return CLOSED;
    throw failed('passkey.changeFailed', error);
  });
  if (!result.removed && result.reason === 'hold-not-recorded') {
    throw new UserError('passkey.holdNotRecorded', 'The backend has recorded no hold.');
  }
  return result.removed;
}

const CLOSED = { removed: false, reason: 'cancelled' } as const;

/** Leaving the question in any way is a "no". */
async function confirmWithoutPasskey(): Promise<boolean> {
  const answer = await ask({
    title: t('qel:passkey.removeWithoutTitle'),
    message: t('qel:passkey.removeWithoutBody'),
    buttons: [
      { key: 'cancel', label: t('qel:passkey.cancel'), kind: 'cancel' },
      { key: 'remove', label: t('qel:passkey.removeWithoutConfirm'), kind: 'destructive' },
    ],
  });
  return answer === 'remove';
}

/** "Nothing changed" is said only where that is so. */
function failed(key: QelKey, error: unknown): UserError {
  const isInDoubt = error instanceof PasskeyInDoubtError;
  return new UserError(
    isInDoubt ? 'terminal.somethingWentWrong' : key,
    'The passkey could not be changed.',
    undefined,
    passkeyErrorDetail(isInDoubt ? error.cause : error).trim(),
  );
}
