import { router } from 'expo-router';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { clock } from '@/platform/clock';
import { leavePages } from '@/ui/frame/leavePages';
import { press, stage } from '@/ui/testStage';
import { QelTabButton } from './QelTabButton';

test('the second of two quick taps, meant for the page that has left, opens no other tab', async () => {
  vi.spyOn(router, 'canDismiss').mockReturnValue(true);
  vi.spyOn(router, 'dismissAll').mockReturnValue();
  vi.spyOn(router, 'navigate').mockReturnValue();
  const now = vi.spyOn(clock, 'monotonic').mockReturnValue(10_000);
  const open = vi.fn();
  await stage(
    <QelTabButton onPress={open} role="tab">
      <Text>Assets</Text>
    </QelTabButton>,
  );
  leavePages('/qfutures');
  await press(page.getByRole('tab'));
  expect(open).not.toHaveBeenCalled();
  now.mockReturnValue(10_600);
  await press(page.getByRole('tab'));
  expect(open).toHaveBeenCalledOnce();
});
