import { expect, test, vi } from 'vitest';
import { indexLauncherSearch } from '@/platform/launcherSearch';
import { buildLauncherSearchItems, registerLauncherSearch } from './launcherSearch';

vi.mock('@/platform/launcherSearch', () => ({ indexLauncherSearch: vi.fn() }));

test('the phone finds the markets and four coins, each with its link', () => {
  const items = buildLauncherSearchItems();
  expect(items.map(({ id, url }) => [id, url])).toEqual([
    ['markets', 'vorlo://qmarkets'],
    ['market-hype', 'vorlo://qelmarket/HYPE'],
    ['market-btc', 'vorlo://qelmarket/BTC'],
    ['market-eth', 'vorlo://qelmarket/ETH'],
    ['market-sol', 'vorlo://qelmarket/SOL'],
  ]);
  expect(items[4]!.title).toBe('SOL perps');
});

test('a phone that refuses the entries does not disturb the start', async () => {
  vi.mocked(indexLauncherSearch).mockRejectedValue(new Error('no index'));
  await expect(registerLauncherSearch()).resolves.toBeUndefined();
});
