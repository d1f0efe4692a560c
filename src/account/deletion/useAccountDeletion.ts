import { useTranslation } from 'react-i18next';
import { deleteAccount } from '@/auth/profile/useDeleteAccount';
import { useSignOut } from '@/auth/session/useSignOut';
import { useAction } from '@/ui/controls/useAction';

/** Deletes the account, and ends its session here. */
export function useAccountDeletion(onDeleted: () => void) {
  const { t } = useTranslation('account');
  const signOut = useSignOut(t('deleteAccount.success'));
  return useAction(async () => {
    // A refusal must leave the session as it was: the sign-out comes second.
    await deleteAccount();
    onDeleted();
    void signOut.run();
  });
}

export type AccountDeletion = ReturnType<typeof useAccountDeletion>;
