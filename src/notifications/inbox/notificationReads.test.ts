import { expect, test } from 'vitest';
import { unreadIds, useNotificationReads } from './notificationReads';

test('a notification is unread until the backend or this device says otherwise', () => {
  const rows = [
    { id: 'a', read: false },
    { id: 'b', read: true },
    { id: 'c', read: false },
    { id: 'toString', read: false },
  ];
  const unread = () => unreadIds(rows, useNotificationReads.getState().readIds);
  const { markRead, markAllRead, unmark } = useNotificationReads.getState();

  expect(unread()).toEqual(['a', 'c', 'toString']);
  markRead('a');
  expect(unread()).toEqual(['c', 'toString']);
  markAllRead(['c', 'toString']);
  expect(unread()).toEqual([]);
  unmark(['c']);
  expect(unread()).toEqual(['c']);
  expect(unreadIds(undefined, {})).toEqual([]);
});
