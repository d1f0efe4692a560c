import type { NotificationRecord } from '@contract/backend';
import { useIsFocused } from 'expo-router/react-navigation';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { unreadIds, useNotificationReads } from './notificationReads';
import { useMarkAllRead } from './useMarkNotifications';

/**
 * Marks as read whatever the open inbox shows. Answers the rows that were unread when they came:
 * they keep that look for as long as the inbox is open.
 *
 * @param readAt when the list was read: a list that has not changed is tried again, too
 */
export function useReadWhenSeen(
  rows: readonly NotificationRecord[] | undefined,
  readAt: number | undefined,
): ReadonlySet<string> {
  const isFocused = useIsFocused();
  const [shownUnread, setShownUnread] = useState<ReadonlySet<string>>(new Set());
  /** Without them, each list that follows a call would set off the next call. */
  const marked = useRef(new Set<string>());
  const { mutateAsync: markAll } = useMarkAllRead();

  const markNew = useEffectEvent(async () => {
    const { readIds, markAllRead, unmark } = useNotificationReads.getState();
    const ids = unreadIds(rows, readIds).filter((id) => !marked.current.has(id));
    if (ids.length === 0) return;
    for (const id of ids) marked.current.add(id);
    setShownUnread((shown) => new Set([...shown, ...ids]));
    markAllRead(ids);
    try {
      await markAll();
    } catch (error) {
      unmark(ids);
      for (const id of ids) marked.current.delete(id);
      console.warn(
        '[notifications] the automatic mark-all-read failed; the rows stay unread',
        error instanceof Error ? error.message : '',
      );
    }
  });
  useEffect(() => {
    if (isFocused) void markNew();
  }, [isFocused, rows, readAt]);

  return shownUnread;
}
