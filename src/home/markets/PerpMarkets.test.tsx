/*
 * Runs the whole perpetual list in a browser, against a fake venue and a stubbed `api.GET`, and
 * counts draws through spies. Prices go in as `allMids` messages and `pass` moves time on; the
 * tests then read the order of the rows or the recorded calls. One test guards the order while a
 * finger is down, the other bounds how often rows are drawn. Both let the list settle and clear
 * the calls before they count, so first draws stay out of the figures.
 */
import { act, useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { useLiveAssetRow } from '@/markets/rows/useLiveRow';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { finger, stage, until } from '@/ui/testStage';
import { onScreenCoins } from '@/venue/market';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { FIRST_MARKETS_VIEW, type MarketsView } from './marketsView';
import { PerpMarkets } from './PerpMarkets';

// They run with every drawing of a row and of the tabs.
vi.mock('@/markets/rows/useLiveRow', { spy: true });
// With `spy: true` the real code still runs and its calls are merely recorded.
vi.mock('@/ui/tabs/UnderlineTabs', { spy: true });

declare module 'vitest' {
  interface TaskMeta {
    /** For the bench, which runs this test and prints its figure. */
    drawnPerPrice?: number;
  }
}

const venue = fakeBrowserVenue();
const { say, pass } = venue;

/**
 * Change and volume both fall with the index, C7 having a change of -0.07 and a volume of 1e9 - 7,
 * so either sort from high to low starts with C0, C1, C2.
 */
const marketsOf = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    symbol: `C${index}`,
    name: 'Coin',
    szDecimals: 0,
    price: '100',
    change24hPct: String(-index / 100),
    volume24h: String(1e9 - index),
  }));
const MARKETS = marketsOf(60);

beforeEach(() => {
  // The client is one object for the whole module: without this, the list cached by one test could
  // be served to the next.
  queryClient.clear();
  vi.spyOn(api, 'GET').mockResolvedValue({ data: MARKETS, response: new Response() } as never);
});

/**
 * An order that depends on the price, so that a new mid can make rows change places.
 */
const BY_CHANGE: MarketsView = { ...FIRST_MARKETS_VIEW, sort: { key: 'change', dir: 'desc' } };

function Markets() {
  const [view, setView] = useState(BY_CHANGE);
  return (
    <AppQueryProvider>
      <PerpMarkets view={view} onChange={(part) => setView({ ...view, ...part })} />
    </AppQueryProvider>
  );
}

const mids = (changes: Record<string, string>) => say('allMids', { mids: changes });
/**
 * Reads the coins of the top rows, in the order of the page `All`. The name matches as a part, so
 * `/USDC` finds each row, and `C0/USDC` comes back as `C0`.
 */
const first = (count: number) =>
  page
    .getByRole('tabpanel', { name: 'All' })
    .getByRole('button', { name: '/USDC' })
    .elements()
    .slice(0, count)
    .map((row) => row.getAttribute('aria-label')?.replace('/USDC', ''));

test('a price draws its own row, and rows change places only when no finger holds them', async () => {
  await stage(<Markets />);
  await until(() => expect(onScreenCoins.heldCoins()[0]).toBe('C0'));
  // The same 100 that the list itself gave, so these first prices leave the order as it was.
  mids(Object.fromEntries(MARKETS.map(({ symbol }) => [symbol, '100'])));
  await pass(4000);
  expect(first(3)).toEqual(['C0', 'C1', 'C2']);
  mids({ C7: '100.0005' }); // rows out of view hear of the first prices by now
  await pass(5000);

  // From here on, only the draws that the next price of C7 causes are counted.
  vi.clearAllMocks();
  mids({ C7: '100.001' });
  await pass(1000);
  // On the page in view, and on the one beside it.
  expect(vi.mocked(useLiveAssetRow).mock.calls.map(([{ symbol }]) => symbol)).toEqual(['C7', 'C7']);
  expect(UnderlineTabs).not.toHaveBeenCalled();

  // By their new prices C50 and C2 belong on top, yet the order must stand for the ten seconds
  // that the finger is down.
  await finger.down(100, 300);
  mids({ C2: '150', C50: '500' });
  await pass(10_000);
  expect(first(3)).toEqual(['C0', 'C1', 'C2']);

  await finger.move(100, 200); // no tap
  await finger.up();
  // Lifting the finger does not free the order at once: it still holds after two seconds, and has
  // changed after four more.
  await pass(2000);
  expect(first(3)).toEqual(['C0', 'C1', 'C2']);
  await pass(4000);
  await until(() => expect(first(3)).toEqual(['C50', 'C2', 'C0']));
  // A sort that the user asks for does not wait as a price does: the new order is there right
  // after the tap.
  await act(() => page.getByRole('button', { name: '/ Vol' }).click());
  expect(first(3)).toEqual(['C0', 'C1', 'C2']);
});

test('rows in view follow each price, those below the screen now and then', async ({ task }) => {
  const markets = marketsOf(300);
  vi.mocked(api.GET).mockResolvedValue({ data: markets, response: new Response() } as never);
  await stage(<Markets />);
  await until(() => expect(onScreenCoins.isShown('C0')).toBe(true));
  // Rows below the screen are drawn bit by bit, on the page in view and on the one beside it.
  const below = () => document.querySelectorAll('[aria-label="C30/USDC"]');
  await until(() => expect(below()).toHaveLength(2));
  await pass(4000);
  const inView = markets.filter(({ symbol }) => onScreenCoins.isShown(symbol)).length;

  vi.clearAllMocks();
  const messages = 20;
  // Twenty messages half a second apart make ten seconds, in which all 300 coins go from 101 to
  // 120.
  for (let message = 1; message <= messages; message += 1) {
    mids(Object.fromEntries(markets.map(({ symbol }) => [symbol, String(100 + message)])));
    await pass(500);
  }
  const drawn = vi.mocked(useLiveAssetRow).mock.calls.map(([{ symbol }]) => symbol);
  const timesOf = (coin: string) => drawn.filter((symbol) => symbol === coin).length;
  // Draws for each message and each coin in view. With 12 in view, drawn on two pages, 480 draws
  // over 20 messages give 2; the bound of 4 leaves room for the rows below.
  task.meta.drawnPerPrice = drawn.length / messages / inView;
  expect(task.meta.drawnPerPrice).toBeLessThan(4);
  // Each stands on the page in view and on the one beside it.
  expect(timesOf('C0')).toBe(2 * messages);
  // Halved for the two pages: C30 is drawn two to four times in the ten seconds, against twenty
  // for C0.
  expect(timesOf('C30') / 2).toBeGreaterThanOrEqual(2);
  expect(timesOf('C30') / 2).toBeLessThanOrEqual(4);
});
