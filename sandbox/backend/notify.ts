import type { NotificationRecord } from '@contract/backend';
import type { Ms } from '@contract/notation';
import { isoOf } from './iso';
import type { BackendUser } from './users';

const KEPT_NOTIFICATIONS = 200;

/** Title and body are what a push would say; the app writes its own text from the data. */
export function notify(
  user: BackendUser,
  news: Omit<NotificationRecord, 'read' | 'createdAt'> & { read?: boolean },
  at: Ms,
) {
  user.notifications.unshift({ read: false, ...news, createdAt: isoOf(at) });
  user.notifications.splice(KEPT_NOTIFICATIONS);
}
