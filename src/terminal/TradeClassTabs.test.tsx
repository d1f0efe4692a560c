import { act } from 'react';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { stage } from '@/ui/testStage';
import { TradeClassTabs } from './TradeClassTabs';

test('what stands below does not move when Spot turns out to be on', async () => {
  let answer = (_: unknown) => {};
  const asked = new Promise((resolve) => (answer = resolve));
  vi.spyOn(api, 'GET').mockReturnValue(asked as never);
  await stage(
    <AppQueryProvider>
      <TradeClassTabs />
      <Text>The ticket</Text>
    </AppQueryProvider>,
  );
  const spot = page.getByRole('button', { name: 'Spot' });
  const top = () => page.getByText('The ticket').element().getBoundingClientRect().top;
  const firstTop = top();
  expect(spot.query()).toBeNull();

  await act(async () => answer({ data: { spotEnabled: true }, response: new Response() }));
  await expect.element(spot).toBeVisible();
  expect(top()).toBe(firstTop);
});
