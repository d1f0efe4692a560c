import { router } from 'expo-router';
import { afterEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { useDevFixtures } from '@/core/preview/devFixtures';
import { Card } from './Card';
import { Button } from './controls/Button';
import { DevBadge } from './DevBadge';
import { Divider } from './Divider';
import { openRoute } from './frame/openRoute';
import { pushGuarded } from './frame/pushGuarded';
import { ScreenScroll } from './frame/ScreenScroll';
import { AsOf } from './loading/AsOf';
import { stage, takePictures } from './testStage';
import { Text } from './Text';

afterEach(() => void vi.restoreAllMocks());

test('the base screens: texts, cards, buttons and the ribbon', async () => {
  useDevFixtures.getState().setHideDevBadges(false);
  await stage(
    <ScreenScroll>
      <Text variant="title">Account</Text>
      <Card>
        <DevBadge />
        <Text variant="label">Equity</Text>
        <Text variant="equity">$12,345.67</Text>
        <Divider />
        <Text variant="mono">0x12ab…89ef</Text>
        <AsOf time="05:59:00" />
      </Card>
      <Button title="Deposit" />
      <Button title="Long" variant="long" />
      <Button title="Short" variant="short" />
      <Button title="Delete account" variant="destructive" />
      <Button title="Not now" variant="ghost" />
      <Button title="Sending" loading />
      <Button title="Retry" size="compact" disabled />
    </ScreenScroll>,
  );
  await expect.element(page.getByText('DEV')).toBeVisible();
  await takePictures('base');
  useDevFixtures.getState().setHideDevBadges(true);
  await expect.element(page.getByText('DEV')).not.toBeInTheDocument();
});

test('a loading button takes no taps', async () => {
  const onPress = vi.fn();
  await stage(<Button title="Send" loading onPress={onPress} />);
  const send = page.getByRole('button', { name: 'Send' });
  await expect.element(send).toBeDisabled();
  await userEvent.click(send, { force: true });
  expect(onPress).not.toHaveBeenCalled();
});

test('a double tap opens one screen, and a dropped tap adds no delay', () => {
  const push = vi.spyOn(router, 'push').mockReturnValue();
  const now = vi.spyOn(performance, 'now');
  const opened = [0, 300, 500, 650].filter((time) => {
    now.mockReturnValue(1_000_000 + time);
    const before = push.mock.calls.length;
    pushGuarded('/qtrades');
    return push.mock.calls.length > before;
  });
  expect(opened).toEqual([0, 650]);
});

test.each(['/qmarkets?tab=stocks', { pathname: '/qfutures' } as const])(
  'a tab that is asked for on a page comes back, and does not open once more: %s',
  (tab) => {
    const [push, navigate, dismissAll] = (['push', 'navigate', 'dismissAll'] as const).map((way) =>
      vi.spyOn(router, way).mockReturnValue(),
    );
    vi.spyOn(router, 'canDismiss').mockReturnValue(true);
    openRoute(tab);
    expect(dismissAll).toHaveBeenCalledOnce();
    expect(navigate).toHaveBeenCalledWith(tab);
    expect(push).not.toHaveBeenCalled();
  },
);
