import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { answerReads } from '@/core/testing/answerReads';
import { heroTotal } from '@/portfolio/account/heroTotal';
import { positionRoi } from '@/portfolio/positionFigures';
import { useRowActionBusy } from '@/positions/actions/rowActions';
import { visibleSpotHoldings } from '@/spot/holdings/spotHoldings';
import { stage, until } from '@/ui/testStage';
import { QUIET_ACCOUNT, sentClearinghouse, sentPosition } from '@/venue/testing/accountAnswers';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { AssetsPage } from './AssetsPage';

// They run with every drawing of what they serve.
vi.mock('@/portfolio/account/heroTotal', { spy: true });
vi.mock('@/portfolio/positionFigures', { spy: true });
vi.mock('@/positions/actions/rowActions', { spy: true });
vi.mock('@/spot/holdings/spotHoldings', { spy: true });

const venue = fakeBrowserVenue();
const { say, pass } = venue;

const COINS = ['BTC', 'ETH'];
const MARKETS = COINS.map((symbol) => ({ symbol, name: symbol, szDecimals: 5, maxLeverage: 40 }));
const ROWS = COINS.map((symbol) => ({
  id: symbol,
  symbol,
  coin: symbol,
  side: 'long',
  status: 'open',
  size: '0.5',
  entryPrice: '90000',
  markPrice: '100000',
  leverage: '20',
}));
const BACKEND: Partial<Record<string, unknown>> = {
  '/v1/markets': MARKETS,
  '/v1/hyperliquid/markets': { env: 'testnet', assets: MARKETS },
  '/v1/positions': ROWS,
  '/v1/portfolio': { withdrawable: '700', positions: ROWS },
  '/v1/hyperliquid/builder-fee': { status: 'approved', spotEnabled: true },
};

beforeEach(() => {
  answerReads(BACKEND);
  venue.answerWith(({ type }) =>
    type === 'clearinghouseState'
      ? sentClearinghouse(COINS.map((coin) => sentPosition({ coin })))
      : (QUIET_ACCOUNT[String(type)] ?? {}),
  );
});

const markOf = (coin: string, markPx: string) =>
  say('activeAssetCtx', { coin, ctx: { markPx, midPx: markPx, prevDayPx: '1' } });

async function show() {
  await stage(
    <AuthContext value={signedInUser}>
      <AppQueryProvider>
        <AssetsPage onDeposit={() => {}} />
      </AppQueryProvider>
    </AuthContext>,
  );
  await until(() => expect(page.getByRole('group', { name: 'ETHUSDC' }).query()).not.toBeNull());
  await pass(3000);
}

test('a mark that moves draws the sums and its own card: no other, no button and no coin', async () => {
  await show();
  for (const coin of COINS) markOf(coin, '100000');
  await pass(1000);

  vi.clearAllMocks();
  markOf('BTC', '101000');
  await pass(500);
  expect(page.getByTestId('account-total').element()).toHaveTextContent('1,620.50');
  expect(heroTotal).toHaveBeenCalledTimes(1);
  expect(vi.mocked(positionRoi).mock.calls.map(([, , position]) => position?.coin)).toEqual([
    'BTC',
  ]);
  expect(useRowActionBusy).not.toHaveBeenCalled();
  expect(visibleSpotHoldings).not.toHaveBeenCalled();
});

test('what the venue could not be asked for again does not look live', async () => {
  await show();
  const available = page.getByText('700.00', { exact: true });
  const liquidation = page.getByRole('group', { name: 'ETHUSDC' }).getByText('70,000');
  const looks = () => ({
    available: getComputedStyle(available.element()).color,
    liquidation: opacityOf(liquidation.element()),
  });
  const live = looks();
  expect(live.liquidation).toBe(1);

  venue.answerWith(({ type }) =>
    type === 'clearinghouseState'
      ? new Response(null, { status: 500 })
      : (QUIET_ACCOUNT[String(type)] ?? {}),
  );
  await pass(30_000);
  expect(looks().liquidation).toBeLessThan(1);
  expect(looks().available).not.toBe(live.available);
});

const opacityOf = (element: Element | null): number =>
  element ? Number(getComputedStyle(element).opacity) * opacityOf(element.parentElement) : 1;
