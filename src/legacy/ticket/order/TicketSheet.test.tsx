import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { answerReads } from '@/core/testing/answerReads';
import { Input } from '@/ui/controls/Input';
import { stage, until } from '@/ui/testStage';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { Slider } from './Slider';
import { TicketSheet } from './TicketSheet';

vi.mock('@/ui/controls/Input', { spy: true });
vi.mock('./Slider', { spy: true });

const venue = fakeBrowserVenue();
const { say, pass } = venue;

const MARKET = { symbol: 'BTC', price: '60000', szDecimals: 5, maxLeverage: 40 };
const QUOTE = {
  entryPrice: '60000',
  size: '0.00833',
  notional: '500',
  venueFee: '0.2',
  vorloFee: { netVorloFee: '0.1' },
  liquidationPrice: '48000',
  warnings: ['High leverage: careful.', 'Thin book.'],
};

beforeEach(() => {
  vi.clearAllMocks();
  queryClient.clear();
  const answer = (data: unknown) => ({ data, response: new Response() }) as never;
  vi.spyOn(api, 'GET').mockImplementation(((path: string) =>
    Promise.resolve(
      answer(path === '/v1/markets' ? [MARKET] : path.startsWith('/v1/markets/') ? MARKET : []),
    )) as never);
  vi.spyOn(api, 'POST').mockResolvedValue(answer(QUOTE));
});

const sheet = (open: boolean) => (
  <AuthContext value={{ ...signedInUser, mode: 'mock' }}>
    <AppQueryProvider>
      <TicketSheet open={open} params={{ symbol: 'BTC', side: 'long' }} onClose={() => {}} />
    </AppQueryProvider>
  </AuthContext>
);
const quotes = () => vi.mocked(api.POST).mock.calls.map(([, options]) => options?.body);

test('a price that moves draws its figure, and neither the boxes nor the slider', async () => {
  await stage(sheet(true));
  const buy = page.getByRole('button', { name: 'Buy / Long BTC' });
  await until(() => expect(buy.element()).toBeEnabled());
  // Whoever chose the leverage knows.
  expect(page.getByText('High leverage', { exact: false }).all()).toEqual([]);
  expect(page.getByText('Thin book.').all()).toHaveLength(1);

  vi.mocked(Input).mockClear();
  vi.mocked(Slider).mockClear();
  await act(async () => say('activeAssetCtx', { coin: 'BTC', ctx: { markPx: '61234' } }));
  await until(() => expect(page.getByText('$61,234.00').query()).not.toBeNull());
  expect(Input).not.toHaveBeenCalled();
  expect(Slider).not.toHaveBeenCalled();
});

test('a quote is asked for what the ticket says once nobody types', async () => {
  const screen = await stage(sheet(false));
  await pass(2000);
  expect(api.GET).not.toHaveBeenCalled();
  await screen.rerender(sheet(true));
  const size = page.getByLabelText('Size (USD)');
  await until(() => expect(size.query()).not.toBeNull());
  await size.fill('10');
  await size.fill('100');
  await pass(600);
  expect(quotes().at(-1)).toMatchObject({ symbol: 'BTC', side: 'long', collateral: '20.00' });
  expect(quotes()).not.toContainEqual(expect.objectContaining({ collateral: '2.00' }));
});

test.each<[string, () => Promise<unknown>]>([
  ['fails', () => Promise.reject(new Error('Request failed'))],
  ['names no price', async () => ({ data: { ...QUOTE, entryPrice: '0' } })],
])(
  'a quote that %s is asked for again, and so is one that the market has left',
  async (_, first) => {
    vi.mocked(api.POST).mockImplementationOnce(first as never);
    await stage(sheet(true));
    const buy = page.getByRole('button', { name: 'Buy / Long BTC' });
    await until(() => expect(page.getByText('Could not price that trade.').query()).not.toBeNull());
    expect(buy.element()).toBeDisabled();
    await pass(5000);
    await until(() => expect(buy.element()).toBeEnabled());
    await pass(20_000);
    expect(quotes()).toHaveLength(2);

    await act(async () => say('activeAssetCtx', { coin: 'BTC', ctx: { markPx: '66000' } }));
    await pass(600);
    expect(quotes()).toHaveLength(3);
    // It was answered with the old price.
    await pass(5000);
    expect(quotes()).toHaveLength(4);
    expect(buy.element()).toBeEnabled();
  },
);

test('a refusal leaves alone what was entered since the tap', async () => {
  let refuse!: (reason: Error) => void;
  const refused = new Promise<never>((_, reject) => (refuse = reject));
  const quoted = Promise.resolve({ data: QUOTE, response: new Response() });
  vi.mocked(api.POST).mockImplementation(((path: string) =>
    path === '/v1/orders/submit' ? refused : quoted) as never);
  await stage(sheet(true));
  const buy = page.getByRole('button', { name: 'Buy / Long BTC' });
  await until(() => expect(buy.element()).toBeEnabled());
  await buy.click();
  await page.getByText('SELL / SHORT').click();
  await page.getByLabelText('Size (USD)').fill('10');
  refuse(new Error('Insufficient margin'));
  await until(() => expect(page.getByText(/margin/i).query()).not.toBeNull());
  expect(page.getByLabelText('Size (USD)').element()).toHaveValue('10');
  expect(page.getByRole('button', { name: 'Sell / Short BTC' }).query()).not.toBeNull();
});

test('a market that moves is not quoted beneath the receipt', async () => {
  const order = { id: '7', filledSize: '0.00833', avgFillPrice: '60000' };
  vi.mocked(api.POST).mockImplementation((async (path: string) => ({
    data: path === '/v1/orders/submit' ? { order } : QUOTE,
    response: new Response(),
  })) as never);
  const quoted = () =>
    vi.mocked(api.POST).mock.calls.filter(([path]) => path === '/v1/orders/quote').length;
  await stage(sheet(true));
  const buy = page.getByRole('button', { name: 'Buy / Long BTC' });
  await until(() => expect(buy.element()).toBeEnabled());
  await buy.click();
  await until(() => expect(page.getByText('Order filled').query()).not.toBeNull());

  const before = quoted();
  answerReads({ '/v1/markets': [{ ...MARKET, price: '61000' }] }, []);
  await act(() => queryClient.invalidateQueries());
  await pass(2000);
  expect(quoted()).toBe(before);
});
