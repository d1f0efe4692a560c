import { unreadIds, useNotificationReads } from './notificationReads';
import { useNotifications } from './useNotifications';

/** What the bell and the app's icon show. `enabled`: whether somebody is signed in. */
export function useUnreadNotificationCount(enabled: boolean): number {
  const { data } = useNotifications(enabled);
  const readIds = useNotificationReads((reads) => reads.readIds);
  return enabled ? unreadIds(data, readIds).length : 0;
}
