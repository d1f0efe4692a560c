import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { answerReads } from '@/core/testing/answerReads';
import { stage, until } from '@/ui/testStage';
import { QUIET_ACCOUNT } from '@/venue/testing/accountAnswers';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { TradeBar } from './frame/TradeBar';
import { QuickOrderHost } from './QuickOrderHost';
import { useQuickOrder } from './useQuickOrder';

const venue = fakeBrowserVenue();

const MARKETS = [{ symbol: 'BTC', name: 'Bitcoin', assetId: 0, szDecimals: 5, maxLeverage: 40 }];
const BACKEND: Partial<Record<string, unknown>> = {
  '/v1/markets': MARKETS,
  '/v1/markets/{symbol}': MARKETS[0],
  '/v1/hyperliquid/markets': { env: 'testnet', assets: MARKETS },
  '/v1/portfolio': { withdrawable: '700', positions: [] },
  '/v1/hyperliquid/agent': { status: 'approved' },
  '/v1/hyperliquid/builder-fee': { status: 'approved' },
};

beforeEach(() => {
  answerReads(BACKEND);
  venue.answerWith(({ type }) =>
    type === 'activeAssetData'
      ? { leverage: { type: 'cross', value: 20 } }
      : (QUIET_ACCOUNT[String(type)] ?? {}),
  );
});

function Foot() {
  const { start, sheet } = useQuickOrder('BTC');
  return (
    <>
      <TradeBar buy="Long" sell="Short" onTrade={(side) => start({ side })} />
      {sheet && <QuickOrderHost symbol="BTC" {...sheet} />}
    </>
  );
}

const footOf = (auth: AuthContextValue) => (
  <AuthContext value={auth}>
    <AppQueryProvider>
      <Foot />
    </AppQueryProvider>
  </AuthContext>
);

async function tap(name: string, position?: { x: number; y: number }) {
  // The sheet slides by the browser's own frames.
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', false);
  await page.getByRole('button', { name }).click({ position });
}

test('a closed sheet leaves no stream open, and nothing is read for it', async () => {
  await stage(footOf(signedInUser));
  await venue.pass(5000);
  const before = venue.openSubscriptions();

  await tap('Short');
  await until(() => expect(page.getByText('Sell/Short').query()).not.toBeNull());
  await venue.pass(5000);
  expect(venue.openSubscriptions().length).toBeGreaterThan(before.length);

  await tap('Close', { x: 100, y: 50 });
  await until(() => expect(page.getByText('Sell/Short').query()).toBeNull());
  await venue.pass(5000);
  expect(venue.openSubscriptions()).toEqual(before);
  const reads = venue.readCount();
  await venue.pass(60_000);
  expect(venue.readCount()).toBe(reads);
});

test('an order sheet goes with its session, and does not open for the next user', async () => {
  const sheet = () => page.getByText('Sell/Short').query();
  const screen = await stage(footOf(signedInUser));
  await tap('Short');
  await until(() => expect(sheet()).not.toBeNull());
  await screen.rerender(footOf({ status: 'signedOut' } as never));
  expect(sheet()).toBeNull();
  await screen.rerender(footOf({ ...signedInUser, subject: 'next' }));
  await venue.pass(1000);
  expect(sheet()).toBeNull();
});
