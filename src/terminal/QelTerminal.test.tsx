import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { answerReads } from '@/core/testing/answerReads';
import { useRowActionBusy } from '@/positions/actions/rowActions';
import { useOrderList } from '@/positions/list/useOrderList';
import { useBookPrice } from '@/trade/book/useBookPrice';
import { useOrderTicket } from '@/trade/ticket/useOrderTicket';
import { fmtLasting, twapAvgPx } from '@/trade/twap/twapRows';
import { stage, takePictures, until } from '@/ui/testStage';
import { useLiveMark } from '@/venue/prices/useLiveMarks';
import { QUIET_ACCOUNT, sentClearinghouse, sentPosition } from '@/venue/testing/accountAnswers';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { QelTerminal } from './QelTerminal';
// The page loads it on request, which takes a busy machine longer than a test should wait.
import '@/markets/picker/LivePairPicker';

// Hooks run with every drawing of what they serve.
vi.mock('@/trade/ticket/useOrderTicket', { spy: true });
vi.mock('@/trade/book/useBookPrice', { spy: true });
vi.mock('@/trade/twap/twapRows', { spy: true });
vi.mock('@/positions/list/useOrderList', { spy: true });
vi.mock('@/positions/actions/rowActions', { spy: true });
vi.mock('@/venue/prices/useLiveMarks', { spy: true });

const venue = fakeBrowserVenue();
const { say, pass } = venue;

const MARKETS = [{ symbol: 'BTC', name: 'Bitcoin', assetId: 0, szDecimals: 5, maxLeverage: 40 }];
const BACKEND: Partial<Record<string, unknown>> = {
  '/v1/markets': MARKETS,
  '/v1/markets/{symbol}': MARKETS[0],
  '/v1/hyperliquid/markets': { env: 'testnet', assets: MARKETS },
  '/v1/positions': [],
  '/v1/orders': [],
  '/v1/portfolio': { withdrawable: '700', positions: [] },
  '/v1/hyperliquid/agent': { status: 'approved' },
  '/v1/hyperliquid/builder-fee': { status: 'approved' },
};

const drawn = {
  ticket: () => vi.mocked(useOrderTicket).mock.calls.length,
  book: () => vi.mocked(useBookPrice).mock.calls.length,
  panels: () => vi.mocked(useOrderList).mock.calls.length,
  card: () => vi.mocked(useRowActionBusy).mock.calls.length,
  figures: () => vi.mocked(useLiveMark).mock.calls.length,
  twap: () => vi.mocked(twapAvgPx).mock.calls.length,
  twapTime: () => vi.mocked(fmtLasting).mock.calls.length,
};

/** What is drawn again while this happens. */
async function drawnBy(happen: () => Promise<unknown>) {
  vi.clearAllMocks();
  await happen();
  const parts = Object.entries(drawn).filter(([, count]) => count() > 0);
  return parts.map(([part]) => part);
}

const book = (size: number) =>
  say('l2Book', {
    coin: 'BTC',
    levels: [[{ px: '97000', sz: String(size) }], [{ px: '97001', sz: '1' }]],
  });
const trade = (px: string, tid: number) =>
  say('trades', [{ coin: 'BTC', px, sz: '1', side: 'B', time: Date.now(), tid }]);

beforeEach(() => {
  answerReads(BACKEND);
  venue.answerWith(({ type }) =>
    type === 'clearinghouseState'
      ? sentClearinghouse([sentPosition()])
      : type === 'activeAssetData'
        ? { leverage: { type: 'cross', value: 20 } }
        : (QUIET_ACCOUNT[String(type)] ?? {}),
  );
});

async function show(change: Partial<AuthContextValue> = {}) {
  await stage(
    <AuthContext value={{ ...signedInUser, ...change }}>
      <AppQueryProvider>
        <QelTerminal symbol="BTC" onSelectSymbol={() => {}} />
      </AppQueryProvider>
    </AuthContext>,
  );
  trade('97000', 1);
  book(1);
  await pass(2000);
}

test('a hundred changes of the book draw the book alone', async () => {
  await show();
  expect(page.getByText('Positions (1)').query()).not.toBeNull();
  const changes = async () => {
    for (let size = 2; size < 102; size += 1) {
      book(size);
      await pass(20);
    }
  };
  expect(await drawnBy(changes)).toEqual(['book']);
});

test('a trade at the same price draws no ticket, one at another price does', async () => {
  await show();
  const tradeAt = (px: string, tid: number) => async () => {
    trade(px, tid);
    await pass(500);
  };
  expect(await drawnBy(tradeAt('97000', 2))).not.toContain('ticket');
  expect(await drawnBy(tradeAt('97010', 3))).toEqual(['ticket', 'book']);
});

test('a key in the ticket draws the ticket alone', async () => {
  await show();
  const key = () => act(() => page.getByRole('textbox', { name: 'Amount' }).fill('1'));
  expect(await drawnBy(key)).toEqual(['ticket']);
});

test('a mark that moves draws the figures of its position, and not the list', async () => {
  await show();
  const move = async () => {
    say('activeAssetCtx', {
      coin: 'BTC',
      ctx: { markPx: '99000', midPx: '99000', prevDayPx: '1' },
    });
    await pass(500);
  };
  const drawnParts = await drawnBy(move);
  expect(drawnParts).toContain('figures');
  expect(drawnParts).not.toContain('panels');
  expect(drawnParts).not.toContain('card');
  await takePictures('terminal');
});

test('a slice draws its TWAP, and a second that passes only how long it has run', async () => {
  await show();
  const slice = async (executedSz: string) => {
    const terms = { coin: 'BTC', side: 'B', sz: '1', minutes: 30, timestamp: Date.now() };
    const state = { ...terms, executedSz, executedNtl: '1', reduceOnly: false, randomize: false };
    say('twapStates', { user: signedInUser.walletAddress, dex: '', states: [[1, state]] });
    await pass(100);
  };
  await slice('0');
  await act(() => page.getByRole('button', { name: 'TWAP (1)' }).click());
  await pass(100);
  expect(await drawnBy(() => slice('0.1'))).toEqual(['twap', 'twapTime']);
  expect(await drawnBy(() => pass(1000))).toEqual(['twapTime']);
});

test('a thumb that comes down on a level which has just moved takes the price that it was sent to', async () => {
  await show();
  const bidAt = (px: string) =>
    say('l2Book', { coin: 'BTC', levels: [[{ px, sz: '1' }], [{ px: '97001', sz: '1' }]] });
  const tapBid = () =>
    act(() => page.getByTestId('book-levels').getByRole('button').last().click());
  const price = page.getByRole('textbox', { name: 'Price (USDC)' });
  await pass(500);
  bidAt('96995');
  await pass(100);
  bidAt('96990');
  await pass(50);
  await tapBid();
  expect(price.element()).toHaveValue('97000');
  await pass(500);
  await tapBid();
  expect(price.element()).toHaveValue('96990');
});

test('prices that no order can be made with are dimmed, and draw no ticket', async () => {
  await show();
  const levels = page.getByTestId('book-levels').element();
  const mark = () =>
    say('activeAssetCtx', {
      coin: 'BTC',
      ctx: { markPx: '97000', midPx: '97000', prevDayPx: '1' },
    });
  mark();
  await pass(14_000);
  expect(getComputedStyle(levels).opacity).toBe('1');
  expect(await drawnBy(() => pass(3_000))).not.toContain('ticket');
  await until(() => expect(getComputedStyle(levels).opacity).toBe('0.5'));
  mark();
  await until(() => expect(getComputedStyle(levels).opacity).toBe('1'));
});

test('a price that moves in the list of all markets draws nothing beneath it', async () => {
  await show();
  await act(() => page.getByRole('heading').getByRole('button').click());
  await until(() => expect(page.getByRole('searchbox').query()).not.toBeNull());
  await pass(1000);
  const move = async () => {
    say('allMids', { mids: { ETH: '3000' } });
    await pass(500);
  };
  expect(await drawnBy(move)).toEqual([]);
});

test('open orders that have never answered can be read again', async () => {
  const silence = new Promise(() => {});
  vi.mocked(api.GET).mockImplementation((async (path: string) =>
    path === '/v1/orders' ? silence : { data: BACKEND[path], response: new Response() }) as never);
  venue.answerWith(({ type }) =>
    type === 'frontendOpenOrders' ? silence : (QUIET_ACCOUNT[String(type)] ?? {}),
  );
  // Somebody else: the orders of the user before are still known.
  await show({ walletAddress: `0x${'cd'.repeat(20)}`, subject: 'other' });
  await act(() => page.getByRole('button', { name: /^Open Orders/ }).click());
  const reload = page.getByRole('button', { name: 'Tap to reload' });
  expect(reload.query()).toBeNull();
  await pass(12_000);
  expect(reload.query()).not.toBeNull();
});

test('on paper the venue is asked about markets alone', async () => {
  await show({ mode: 'mock' });
  expect(page.getByRole('button', { name: 'Leverage 5x' }).query()).not.toBeNull();
  expect(page.getByRole('button', { name: 'Buy/Long' }).query()).toBeEnabled();
  for (const type of ['activeAssetData', 'clearinghouseState', 'frontendOpenOrders']) {
    expect(venue.reads(type)).toEqual([]);
  }
});
