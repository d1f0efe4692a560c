import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { answerReads } from '@/core/testing/answerReads';
import { useLiveAssetRow } from '@/markets/rows/useLiveRow';
import { heroTotal } from '@/portfolio/account/heroTotal';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { finger, stage, until } from '@/ui/testStage';
import { onScreenCoins } from '@/venue/market';
import { QUIET_ACCOUNT, sentClearinghouse, sentPosition } from '@/venue/testing/accountAnswers';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { QelHome } from './QelHome';

// They run with every drawing of the total, of a row and of the tabs.
vi.mock('@/portfolio/account/heroTotal', { spy: true });
vi.mock('@/markets/rows/useLiveRow', { spy: true });
vi.mock('@/ui/tabs/UnderlineTabs', { spy: true });

const venue = fakeBrowserVenue();
const { say, pass } = venue;

const MARKETS = Array.from({ length: 30 }, (_, index) => ({
  symbol: index === 0 ? 'BTC' : `C${index}`,
  name: 'Coin',
  szDecimals: 5,
  maxLeverage: 40,
  price: '100',
  change24hPct: '1',
  volume24h: String(1e9 - index),
}));
const BACKEND: Partial<Record<string, unknown>> = {
  '/v1/markets': MARKETS,
  '/v1/hyperliquid/markets': { env: 'testnet', assets: MARKETS },
  '/v1/deposit/arrivals': { arrivals: [] },
  '/v1/notifications': [],
};

beforeEach(() => {
  answerReads(BACKEND);
  answerAll();
});

const answerAll = () =>
  venue.answerWith(({ type }) =>
    type === 'clearinghouseState'
      ? sentClearinghouse([sentPosition({ coin: 'BTC' })])
      : (QUIET_ACCOUNT[String(type)] ?? {}),
  );

const drawnRows = () => vi.mocked(useLiveAssetRow).mock.calls.map(([{ symbol }]) => symbol);

async function openHome() {
  await stage(
    <AuthContext value={signedInUser}>
      <AppQueryProvider>
        <QelHome />
      </AppQueryProvider>
    </AuthContext>,
  );
  await until(() => expect(onScreenCoins.heldCoins()).toHaveLength(10));
  say('allMids', { mids: Object.fromEntries(MARKETS.map(({ symbol }) => [symbol, '100'])) });
}

test('a price draws the rows that show it, and a mark the total alone', async () => {
  await openHome();
  say('activeAssetCtx', { coin: 'BTC', ctx: { markPx: '100000', midPx: '100', prevDayPx: '1' } });
  await until(() => expect(page.getByTestId('account-total').query()?.textContent).toMatch(/\d/));
  await pass(4000);

  vi.clearAllMocks();
  say('allMids', { mids: { C3: '100.001' } });
  await pass(500);
  expect(new Set(drawnRows())).toEqual(new Set(['C3']));
  expect(heroTotal).not.toHaveBeenCalled();
  expect(UnderlineTabs).not.toHaveBeenCalled();

  vi.clearAllMocks();
  say('activeAssetCtx', { coin: 'BTC', ctx: { markPx: '101000', midPx: '100', prevDayPx: '1' } });
  await pass(500);
  expect(heroTotal).toHaveBeenCalledTimes(1);
  expect(drawnRows()).toEqual([]);
  expect(UnderlineTabs).not.toHaveBeenCalled();
});

test('no row moves under the finger that holds a list, and the new order comes after it', async () => {
  await openHome();
  await act(() => page.getByRole('button', { name: 'Gainers' }).click());
  await pass(4000);
  const strip = page.getByRole('tabpanel', { name: 'Gainers' });
  const names = () =>
    strip
      .getByRole('button', { name: '/USDC' })
      .elements()
      .map((row) => row.getAttribute('aria-label')!.replace('/USDC', ''));
  const before = names();
  expect(before).toHaveLength(10);

  const { x, y, height } = strip.element().getBoundingClientRect();
  await finger.down(x + 100, y + height / 2);
  say('allMids', { mids: { C25: '500' } });
  await pass(10_000);
  expect(names()).toEqual(before);
  await finger.move(x + 100, y + height / 2 - 60); // no tap
  await finger.up();
  await pass(6000);
  await until(() => expect(names()).toEqual(['C25', ...before.slice(0, 9)]));
});

test('a total stays while the venue is gone, looks old, and comes to life by itself', async () => {
  await openHome();
  const total = () => page.getByTestId('account-total').element();
  const color = () => getComputedStyle(total().querySelector('[dir]')!).color;
  await until(() => expect(total().textContent).toMatch(/\d/));
  const [text, bright] = [total().textContent, color()];
  venue.answerWith(() => Promise.reject(new TypeError('Failed to fetch')));
  await pass(30_000);
  expect(total().textContent).toBe(text);
  expect(color()).not.toBe(bright);
  answerAll();
  await pass(10_000);
  await until(() => expect(color()).toBe(bright));
});
