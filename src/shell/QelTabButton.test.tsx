import { router } from 'expo-router';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { clock } from '@/platform/clock';
import { leavePages } from '@/ui/frame/leavePages';
import { press, stage } from '@/ui/testStage';
import { QelTabButton } from './QelTabButton';

test.each([
  ['after pages above the tabs have left', { hadPages: true, barAgeMs: 5000 }, 0],
  ['after a page that a link had opened', { hadPages: false, barAgeMs: 0 }, 0],
  ['after a tap that led from tab to tab', { hadPages: false, barAgeMs: 5000 }, 1],
])('a quick tap on the tab bar %s', async (_, { hadPages, barAgeMs }, opened) => {
  vi.spyOn(router, 'canDismiss').mockReturnValue(hadPages);
  vi.spyOn(router, 'dismissAll').mockReturnValue();
  vi.spyOn(router, 'navigate').mockReturnValue();
  const now = vi.spyOn(clock, 'monotonic').mockReturnValue(10_000 - barAgeMs);
  const open = vi.fn();
  await stage(
    <QelTabButton onPress={open} role="tab">
      <Text>Assets</Text>
    </QelTabButton>,
  );
  now.mockReturnValue(10_000);
  leavePages('/qfutures');
  await press(page.getByRole('tab'));
  expect(open).toHaveBeenCalledTimes(opened);
  now.mockReturnValue(10_600);
  await press(page.getByRole('tab'));
  expect(open).toHaveBeenCalledTimes(opened + 1);
});
