import type { NotificationRecord } from '@contract/backend';
import { afterEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { unreadIds, useNotificationReads } from './notificationReads';
import { useReadWhenSeen } from './useReadWhenSeen';

vi.mock('expo-router/react-navigation', () => ({ useIsFocused: () => true }));
afterEach(() => void vi.restoreAllMocks());

const rows = ['a', 'b'].map((id) => ({ id, read: false })) as NotificationRecord[];

function Inbox({ readAt }: { readAt: number }) {
  return <p>{[...useReadWhenSeen(rows, readAt)].join()}</p>;
}

test('rows that could not be marked count as unread again, and the next arrival tries once more', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const post = vi.spyOn(api, 'POST').mockResolvedValueOnce({ error: {} } as never);
  post.mockResolvedValue({ data: {} } as never);
  const unread = () => unreadIds(rows, useNotificationReads.getState().readIds);

  const screen = await render(<Inbox readAt={1} />, { wrapper: AppQueryProvider });
  await expect.poll(() => post.mock.calls.length).toBe(1);
  await expect.poll(unread).toEqual(['a', 'b']);
  await screen.rerender(<Inbox readAt={2} />);
  await expect.poll(unread).toEqual([]);
  await screen.rerender(<Inbox readAt={3} />);
  expect(post).toHaveBeenCalledTimes(2);
  expect(screen.container.textContent).toBe('a,b');
});
