import type { ReactNode } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { api } from '@/core/backend/api';
import { runAuthBoundaryResetters } from '@/core/boundaryResetters';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { recheckPendingOrderRecords } from '@/execution/booking/drainOrderRecords';
import { closedTrades } from '@/portfolio/fills/tradeEpisodes';
import { useAssetHistory, useFundingHistory } from '@/portfolio/ledger/useAssetHistory';
import { until } from '@/ui/testStage';
import { QUIET_ACCOUNT, sentFill } from '@/venue/testing/accountAnswers';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { useTradeLists } from './myTrades/useTradeLists';
import { useTradesFilters } from './myTrades/useTradesFilters';
import { useTradesRefresh } from './myTrades/useTradesRefresh';
import { mapOrders } from './orders/orderRows';
import { startHistory } from './start';
import { useOwnWallet } from './useOwnWallet';

const screen = vi.hoisted(() => ({ isInFront: true }));
vi.mock('expo-router/react-navigation', () => ({ useIsFocused: () => screen.isInFront }));
vi.mock('@/execution/booking/drainOrderRecords', { spy: true });
vi.mock('@/portfolio/fills/tradeEpisodes', { spy: true });
vi.mock('./orders/orderRows', { spy: true });

const WALLET = `0x${'ab'.repeat(20)}`;
const OTHER_WALLET = `0x${'cd'.repeat(20)}`;

const venue = fakeBrowserVenue();
const HISTORIES = [
  'historicalOrders',
  'userFunding',
  'userNonFundingLedgerUpdates',
  'userFills',
  'userFillsByTime',
];
const reads = () => HISTORIES.map((type) => venue.reads(type).length);

beforeEach(() => {
  vi.spyOn(api, 'GET').mockResolvedValue({ data: [], response: new Response() } as never);
  venue.answerWith(({ type }) => {
    if (type === 'userFills') return [sentFill()];
    return HISTORIES.includes(String(type)) ? [] : (QUIET_ACCOUNT[String(type)] ?? {});
  });
});
afterEach(() => {
  queryClient.clear();
  vi.clearAllMocks();
});

const ORDER = {
  order: {
    oid: 1,
    timestamp: 1,
    coin: 'BTC',
    side: 'B',
    limitPx: '90000',
    sz: '0',
    origSz: '1',
    orderType: 'Limit',
    reduceOnly: false,
  },
  status: 'canceled',
  statusTimestamp: 2,
};

function PastOrders() {
  const { filters } = useTradesFilters('all', true);
  const { rows, load } = useTradeLists(useOwnWallet(), filters).orders;
  return `${rows.length} ${load.phase}`;
}

function Histories({ tab }: { tab: number }) {
  const wallet = useOwnWallet();
  const { filters } = useTradesFilters('all', true);
  const lists = useTradeLists(wallet, filters);
  const ledger = useAssetHistory(wallet);
  useFundingHistory(wallet, 'month');
  const { onRefresh } = useTradesRefresh(wallet);
  return (
    <button onClick={onRefresh}>
      {tab} {lists.trades.rows.length} {ledger.data?.rows.length}
    </button>
  );
}

const page = (
  walletAddress: string | undefined,
  tab = 0,
  view: ReactNode = <Histories tab={tab} />,
) => (
  <AuthContext
    value={{ status: 'authenticated', mode: 'privy', walletAddress } as AuthContextValue}
  >
    <AppQueryProvider>{view}</AppQueryProvider>
  </AuthContext>
);

test('histories are read for the page in front alone, and the same rows are worked out once', async () => {
  const { rerender, container } = await render(page(WALLET));
  await venue.pass(3000); // the stream, which might have told the trades, stays silent
  await until(() => expect(container.textContent).toBe('0 1 0'));
  expect(reads()).toEqual([1, 2, 1, 1, 0]); // funding: its last week, then the rest of the month

  vi.mocked(mapOrders).mockClear();
  vi.mocked(closedTrades).mockClear();
  await rerender(page(WALLET, 1));
  await venue.pass(200_000);
  for (const count of reads().slice(0, 3)) expect(count).toBeGreaterThan(1);
  expect(mapOrders).not.toHaveBeenCalled();
  expect(closedTrades).not.toHaveBeenCalled();

  screen.isInFront = false;
  await rerender(page(WALLET, 2));
  const before = reads();
  await venue.pass(200_000);
  expect(reads()).toEqual(before);
  expect(container.textContent).toBe('2 1 0');
  screen.isInFront = true;
});

test('a pull reads past orders and positions again, and looks after orders in doubt', async () => {
  const { container } = await render(page(OTHER_WALLET));
  await venue.pass(1000);
  const asked = () => [
    venue.reads('historicalOrders').length,
    vi.mocked(api.GET).mock.calls.filter(([path]) => path === '/v1/positions/history').length,
  ];
  expect(asked()).toEqual([1, 1]);
  container.querySelector('button')!.click();
  await venue.pass(1000);
  expect(asked()).toEqual([2, 2]);
  expect(recheckPendingOrderRecords).toHaveBeenCalledExactlyOnceWith(OTHER_WALLET);
});

test('past orders of the last start stand there as old ones until the venue answers', async () => {
  let answer: unknown = [ORDER];
  venue.answerWith(({ type }) =>
    type === 'historicalOrders' ? answer : (QUIET_ACCOUNT[String(type)] ?? []),
  );
  async function shownAtStart(wallet: string) {
    queryClient.clear();
    const { container, unmount } = await render(page(wallet, 0, <PastOrders />));
    await venue.pass(3000);
    const text = container.textContent;
    await unmount();
    return text;
  }
  await venue.pass(60_000); // the last test has left the venue no room
  expect(await shownAtStart(WALLET)).toBe('1 ready');
  answer = new Promise(() => {});
  expect(await shownAtStart(WALLET)).toBe('1 stale');
  expect(await shownAtStart(OTHER_WALLET)).toBe('0 placeholder');
  startHistory();
  runAuthBoundaryResetters();
  expect(await shownAtStart(WALLET)).toBe('0 placeholder');
});

test('without a wallet nothing is read', async () => {
  await render(page(undefined));
  await venue.pass(60_000);
  expect(reads()).toEqual([0, 0, 0, 0, 0]);
});
