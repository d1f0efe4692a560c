import type { NotificationRecord } from '@contract/backend';
import { create } from 'zustand';

interface NotificationReads {
  /** What this device has marked as read; the backend may not have confirmed it yet. */
  readIds: Readonly<Record<string, true>>;
  markRead: (id: string) => void;
  markAllRead: (ids: readonly string[]) => void;
  /** Takes marks back, after the backend did not hear of them. */
  unmark: (ids: readonly string[]) => void;
}

export const useNotificationReads = create<NotificationReads>((update, read) => ({
  readIds: {},
  markRead: (id) => read().markAllRead([id]),
  markAllRead: (ids) =>
    update(({ readIds }) => ({
      readIds: { ...readIds, ...Object.fromEntries(ids.map((id) => [id, true as const])) },
    })),
  unmark: (ids) =>
    update(({ readIds }) => ({
      readIds: Object.fromEntries(Object.entries(readIds).filter(([id]) => !ids.includes(id))),
    })),
}));

/** Of whatever the backend or this device does not know as read. */
export const unreadIds = (
  rows: readonly Pick<NotificationRecord, 'id' | 'read'>[] | undefined,
  readIds: NotificationReads['readIds'],
): string[] =>
  (rows ?? []).filter(({ id, read }) => !read && !Object.hasOwn(readIds, id)).map(({ id }) => id);
