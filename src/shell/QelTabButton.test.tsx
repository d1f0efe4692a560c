import { router } from 'expo-router';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { clock } from '@/platform/clock';
import { leavePages } from '@/ui/frame/leavePages';
import { press, stage } from '@/ui/testStage';
import { QelTabButton } from './QelTabButton';

test.each([
  ['has left', true, 10_000],
  ['a link had opened', false, 20_000],
])('a second quick tap, meant for the page that %s, opens no tab', async (_, canDismiss, start) => {
  vi.spyOn(router, 'canDismiss').mockReturnValue(canDismiss);
  vi.spyOn(router, 'dismissAll').mockReturnValue();
  vi.spyOn(router, 'navigate').mockReturnValue();
  const now = vi.spyOn(clock, 'monotonic').mockReturnValue(start);
  const open = vi.fn();
  await stage(
    <QelTabButton onPress={open} role="tab">
      <Text>Assets</Text>
    </QelTabButton>,
  );
  leavePages('/qfutures');
  await press(page.getByRole('tab'));
  expect(open).not.toHaveBeenCalled();
  now.mockReturnValue(start + 600);
  await press(page.getByRole('tab'));
  expect(open).toHaveBeenCalledOnce();
});
