import { afterEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AccentButton } from '@/ui/controls/AccentButton';
import { press, stage, until } from '@/ui/testStage';
import { PushDeniedBanner } from './PushDeniedBanner';

vi.mock('./pushAllowed', () => ({
  usePushAllowed: () => ({ isAllowed: false }),
  refreshPushAllowed: async () => {},
}));

afterEach(() => void vi.useRealTimers());

test('dismissed, it leaves its place only when no second tap can come', async () => {
  vi.useFakeTimers();
  await stage(
    <>
      <PushDeniedBanner hasOpenPosition />
      <AccentButton title="Close All" />
    </>,
  );
  const top = () =>
    page.getByRole('button', { name: 'Close All' }).element().getBoundingClientRect().top;
  await press(page.getByRole('button', { name: 'Dismiss' }));
  expect(top()).toBeGreaterThan(0);
  await until(() => expect(top()).toBe(0));
});
