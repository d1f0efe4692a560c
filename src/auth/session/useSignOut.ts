import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from 'react-i18next';
import { useAction } from '@/ui/controls/useAction';
import { useToast } from '@/ui/notices/toast';
import { useAuth, useIsAuthenticated } from '../authContext';

/**
 * Signs out and opens the sign-in page. That happens as soon as the session is over: until the
 * login service has heard of it may take much longer.
 *
 * @param farewell told once it is over, in place of what the login service may say
 */
export function useSignOut(farewell?: string) {
  const { t } = useTranslation('account');
  const { logout } = useAuth();
  const isSignedIn = useIsAuthenticated();
  const router = useRouter();
  const signOut = useAction(async () => {
    const isRefused = await logout().then(
      () => false,
      () => true,
    );
    // Not before: the end of the session takes every message off the screen.
    const message = farewell ?? (isRefused ? t('signOutError') : null);
    if (message !== null) useToast.getState().show(message);
  });

  const leave = useEffectEvent(() => {
    // No way back may lead to the pages that this user had open.
    if (router.canDismiss()) router.dismissAll();
    router.replace('/welcome');
  });
  const isOver = !isSignedIn && (signOut.busy || signOut.done);
  useEffect(() => {
    if (isOver) leave();
  }, [isOver]);

  return signOut;
}
