import { useEffect } from 'react';
import { appState } from '@/platform/appState';
import { useUnreadNotificationCount } from '../inbox/useUnreadNotificationCount';
import { setAppIconBadge } from './pushPermission';

/** The system may change the badge while the app is away, so it is set again at each return. */
export function useAppIconBadgeSync(): void {
  const unread = useUnreadNotificationCount(true);
  useEffect(() => {
    void setAppIconBadge(unread);
    return appState.subscribe((active) => {
      if (active) void setAppIconBadge(unread);
    });
  }, [unread]);
}
