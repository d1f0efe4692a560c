import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { queryClient } from '@/core/cache/queryClient';
import { answerReads } from '@/core/testing/answerReads';
import { press, takePictures } from '@/ui/testStage';
import { fetchTraderPortfolio } from '@/venue/traders/traderReads';
import { leaderStage, opened } from '../testing/leaderStage';
import { TradersScreen } from './TradersScreen';

vi.mock('@/venue/traders/traderReads', () => ({ fetchTraderPortfolio: vi.fn() }));

const CURVE = [12, 40, 31, 66].map((pnl, at) => [at, String(pnl)]);
const TRADERS = Array.from({ length: 50 }, (_, i) => ({
  address: `0x${String(i).padStart(40, '0')}`,
  rank: i + 1,
  handle: ['long_road_to_harbour', '', 'tidepool'][i] ?? `trader_${i}`,
  xHandle: i === 0 ? 'harbour' : undefined,
  roi: i === 3 ? undefined : String((50 - i) / 20),
  pnl: 120_000 - i * 3_000,
  vlm: String(1e6 + i),
}));

beforeEach(() => {
  queryClient.clear();
  vi.mocked(fetchTraderPortfolio).mockResolvedValue([
    ['month', { accountValueHistory: [], pnlHistory: CURVE as never }],
  ]);
});

test('of fifty traders the venue is asked for those alone who are in view', async () => {
  answerReads({ '/v1/leaderboard': { entries: TRADERS }, '/v1/follows': { wallets: [] } });
  await leaderStage(<TradersScreen />);
  await expect.element(page.getByText('long_road_to_harbour')).toBeVisible();
  await expect.poll(() => fetchTraderPortfolio).toHaveBeenCalled();
  await takePictures('traders');
  const asked = vi.mocked(fetchTraderPortfolio).mock.calls.map(([wallet]) => wallet);
  expect(asked.length).toBeLessThan(14);
  expect(new Set(asked).size).toBe(asked.length);

  await press(page.getByRole('button', { name: 'tidepool' }));
  expect(opened.openTrader).toHaveBeenCalledWith(TRADERS[2]!.address);
});

test('a ranking that could not be read is not an empty one', async () => {
  answerReads({});
  await leaderStage(<TradersScreen />);
  await expect.element(page.getByText("Data didn't load — try again.")).toBeVisible();
  await takePictures('traders-failed');
});
