import { beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { saveMarketList } from '@/signing/markets/marketList';
import { useDexLanes } from './useDexLanes';

const market = (symbol: string, dex?: string) => ({
  symbol,
  name: symbol,
  dex,
  assetId: 0,
  szDecimals: 2,
  maxLeverage: 20,
});

function Lanes() {
  return <p>{JSON.stringify(useDexLanes())}</p>;
}

const show = () =>
  render(
    <AuthContext value={{ mode: 'privy' } as AuthContextValue}>
      <AppQueryProvider>
        <Lanes />
      </AppQueryProvider>
    </AuthContext>,
  );

beforeEach(() => queryClient.clear());

test('a silent backend leaves the dexes of its last list, and none is not an empty list', async () => {
  const get = vi.spyOn(api, 'GET').mockRejectedValue(new Error('silent'));
  const first = await show();
  await expect.poll(() => queryClient.getQueryState(['savedMarketList'])?.status).toBe('success');
  await expect.element(first.getByText('null')).toBeVisible();
  await first.unmount();

  await saveMarketList({ env: 'testnet', assets: [market('BTC'), market('xyz:TSLA', 'xyz')] });
  queryClient.clear();
  const second = await show();
  await expect.element(second.getByText('["xyz"]')).toBeVisible();

  get.mockResolvedValue({ data: [market('BTC')], response: new Response() } as never);
  await queryClient.refetchQueries({ queryKey: ['markets'] });
  await expect.element(second.getByText('[]')).toBeVisible();
});
