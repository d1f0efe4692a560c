import type { NotificationRecord } from '@contract/backend';
import type { Ms } from '@contract/notation';
import type { World } from '../world';
import { isoOf } from './iso';
import type { BackendUser } from './users';

const KEPT_NOTIFICATIONS = 200;

/** Written, and pushed to the user's own phones. The app writes its own text from the data. */
export function notify(
  world: World,
  user: BackendUser,
  news: Omit<NotificationRecord, 'read' | 'createdAt'> & { read?: boolean },
  at: Ms,
  { isTapped = false } = {},
) {
  const row = { read: false, ...news, createdAt: isoOf(at) };
  user.notifications.unshift(row);
  user.notifications.splice(KEPT_NOTIFICATIONS);
  if (row.read) return; // of long ago

  const { id, type, title, body } = row;
  const data = { ...row.data, type, notificationId: id };
  const message = { id, title, body, data, date: at, ...(isTapped && { tapped: true as const }) };
  for (const token of user.devices) world.pushes.send(token, message);
}
