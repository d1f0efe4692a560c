import type { Me } from '@contract/backend';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { checkHandle, claimHandle } from '@/auth/profile/handle';
import { VorloApiError } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { useAction } from '@/ui/controls/useAction';
import { useToast } from '@/ui/notices/toast';
import { useStableCallback } from '@/ui/useStableCallback';
import { useNow } from '@/venue/screen/useNow';
import { HANDLE_CHANGE_COOLDOWN_CODE, HANDLE_MIN_LEN, handleCooldownDays } from './handleRules';

interface HandleSheet {
  isOpen: boolean;
  onSaved: () => void;
}

/** What is typed into the box for a new name, and what can be said about it. */
export function useHandleEdit(
  { handle = '', nextHandleChangeAt }: NonNullable<Me['profile']>,
  { isOpen, onSaved }: HandleSheet,
) {
  const { t } = useTranslation('account');
  const [text, setText] = useState(handle);
  const cooldownDays = handleCooldownDays(nextHandleChangeAt, useNow());
  const wanted = text.trim();
  const isNew = wanted.length >= HANDLE_MIN_LEN && wanted !== handle;

  // Each name has an answer of its own: a late one about an earlier text cannot count for this one.
  const check = useQuery({
    queryKey: ['handleCheck', wanted],
    queryFn: () => checkHandle(wanted),
    enabled: isNew && cooldownDays === 0,
    retry: false,
    gcTime: 0,
  });
  const answer = isNew ? check.data : undefined;

  // By the end of a slow save another sheet may stand there.
  const finish = useStableCallback(() => isOpen && onSaved());
  const save = async () => {
    await claimHandle(wanted);
    finish();
  };
  const saving = useAction(save, {
    onError(error) {
      // The answer alone may be lost: the profile tells which name holds, and since when.
      invalidate(queryKeys.me);
      if (!isOpen) useToast.getState().show(reasonOf(error));
    },
  });

  const reasonOf = (error: unknown): string =>
    (error instanceof VorloApiError && error.message) || t('profileEdit.handleError');

  function note(): string {
    if (cooldownDays > 0) return t('profileEdit.cooldown', { count: cooldownDays });
    if (answer?.available) return t('profileEdit.available');
    if (isNew && check.isFetching) return t('profileEdit.checking');
    return t('profileEdit.handleHint');
  }
  function failure(): string | undefined {
    const { error } = saving;
    if (!error) return answer?.available === false ? answer.reason : undefined;
    // The note tells it then.
    const isTooSoon = error instanceof VorloApiError && error.code === HANDLE_CHANGE_COOLDOWN_CODE;
    return isTooSoon ? undefined : reasonOf(error);
  }

  return {
    text,
    setText: (typed: string) => {
      setText(typed);
      saving.reset();
    },
    isFixed: cooldownDays > 0,
    canSave: cooldownDays === 0 && isNew && answer?.available !== false,
    note: note(),
    error: failure() || undefined,
    saving,
  };
}
