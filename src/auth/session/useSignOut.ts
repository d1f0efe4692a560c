import { useTranslation } from 'react-i18next';
import { useAction } from '@/ui/controls/useAction';
import { useToast } from '@/ui/notices/toast';
import { useAuth } from '../authContext';

/**
 * Signs out. The page has to lead away by itself once nobody is signed in: until the login service
 * has heard of it may take much longer.
 *
 * @param farewell told once it is over, in place of what may have gone wrong
 */
export function useSignOut(farewell?: string) {
  const { t } = useTranslation('account');
  const { logout } = useAuth();
  return useAction(async () => {
    const isRefused = await logout().then(
      () => false,
      () => true,
    );
    // Not before: the end of the session takes every message off the screen.
    const message = farewell ?? (isRefused ? t('signOutError') : null);
    if (message !== null) useToast.getState().show(message);
  });
}
