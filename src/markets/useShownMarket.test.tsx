import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { answerReads } from '@/core/testing/answerReads';
import { useShownMarket } from './useShownMarket';

const Cap = () => <p>{useShownMarket('BTC').maxLeverage}x</p>;

test('a maximum that the venue lowers while a ticket is open is the one that counts', async () => {
  const btc = { symbol: 'BTC', name: 'Bitcoin', maxLeverage: 40 };
  answerReads({ '/v1/markets': [btc], '/v1/markets/{symbol}': btc });
  const screen = await render(
    <AppQueryProvider>
      <Cap />
    </AppQueryProvider>,
  );
  await expect.element(screen.getByText('40x')).toBeVisible();
  answerReads({ '/v1/markets': [{ ...btc, maxLeverage: 10 }] });
  await queryClient.refetchQueries({ queryKey: queryKeys.markets, exact: true });
  await expect.element(screen.getByText('10x')).toBeVisible();
});
