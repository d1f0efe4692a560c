import { expect, test } from 'vitest';
import { DAY_MS } from '@/lib/durations';
import { mergeAssetHistory } from '@/portfolio/ledger/mergeAssetHistory';
import type { AssetHistoryRow } from '@/portfolio/ledger/perpLedgerRows';
import { dailyResults } from '@/portfolio/periods/dailyResults';
import { localDayStart } from '@/portfolio/periods/localDays';
import type { PortfolioWindows } from '@/venue/account/portfolio';
import type { UserFill } from '@/venue/history/fills';
import type { LedgerUpdate } from '@/venue/history/ledger';
import { fmtDays } from '../analysisText';
import type { SpotFillLabels } from './countedFills';
import { dayPoints, sumOfDays } from './dayPoints';
import { feeAllocations } from './feeAllocations';
import { fillsPerDay } from './fillsPerDay';
import { estFundingFee, fundingSummary } from './fundingSummary';
import { historySource, ledgerSource } from './historySource';
import { rangeStartBefore } from './pnlRange';
import { symbolStats } from './symbolStats';
import { transfersPerDay, usdcTransfers } from './transfersPerDay';

const MONDAY = localDayStart(Date.UTC(2026, 5, 15, 12));
const HYPE: SpotFillLabels = new Map([['@107', { label: 'HYPE/USDC', logo: 'HYPE' }]]);

const fill = (changes: Partial<UserFill>) =>
  ({
    coin: 'BTC',
    px: 5,
    sz: 2,
    side: 'B',
    time: MONDAY,
    closedPnl: 0,
    fee: 0.01,
    builderFee: 0,
    feeToken: 'USDC',
    ...changes,
  }) as UserFill;

test.each([
  ['of the very moment a range begins', { time: MONDAY }, 10, 0.01],
  ['of a millisecond before', { time: MONDAY - 1 }, undefined, undefined],
  ['with a rebate', { fee: -0.01 }, 10, -0.01],
  ['of a known pair, paid in the coin', { coin: '@107', feeToken: 'HYPE' }, 10, 0.05],
  ['of a known pair, paid in USDC', { coin: '@107', feeToken: 'USDC:0x1' }, 10, 0.01],
  ['of a known pair, sold', { coin: '@107', feeToken: 'HYPE', side: 'A' as const }, 10, 0.01],
  ['of a pair that is not known', { coin: '@1' }, undefined, undefined],
])('a trade %s', (_name, changes, volume, fees) => {
  const day = fillsPerDay([fill(changes)], MONDAY, undefined, HYPE).get(MONDAY);
  expect(day?.volume).toBe(volume);
  if (fees === undefined) expect(day).toBeUndefined();
  else expect(day!.fees).toBeCloseTo(fees, 12);
});

test('a result says which days it is of, and what was traded on them stands with it', () => {
  const [wednesday, thursday] = [2, 3].map((days) =>
    localDayStart(MONDAY + (days + 0.5) * DAY_MS),
  ) as [number, number];
  const begin = new Date(2026, 5, 15, 15, 12).getTime();
  const curvesOf = (...samples: [number, string][]) => ({
    pnlHistory: samples,
    accountValueHistory: samples,
  });
  const week = curvesOf([begin, '0'], [thursday + 1, '5']);
  const lifetime = curvesOf([MONDAY - DAY_MS, '0'], [thursday + 1, '9']);
  const pointsOf = (...others: PortfolioWindows) =>
    dayPoints(dailyResults('week', [['week', week], ...others], 'standard'));

  const points = pointsOf(['allTime', lifetime]);
  expect(points.map(fmtDays)).toEqual(['2026-06-15 15:12 – 24:00', '2026-06-16 – 2026-06-18']);
  expect(fmtDays(pointsOf()[0]!)).toBe('2026-06-15'); // the account began on that day
  const fills = [begin, wednesday, thursday].map((time) => fill({ time }));
  const trades = fillsPerDay(fills, points[0]!.fromMs);
  const volumes = points.map((point) => sumOfDays(point, (day) => trades.get(day)?.volume));
  expect(volumes).toEqual([10, 20]);
});

test('a market is told by what its trades add up to, the busiest first', () => {
  const fills = [
    fill({ coin: '@107', side: 'B' }),
    fill({ side: 'A', px: 10, closedPnl: 7 }),
    fill({ side: 'A', px: 20, closedPnl: -2 }),
    fill({ coin: '@1', px: 1000 }),
  ];
  expect(symbolStats(fills, MONDAY, HYPE)).toEqual([
    {
      coin: 'BTC',
      realizedExFee: 5,
      realizedProfit: 7,
      realizedLoss: -2,
      buyNtl: 0,
      sellNtl: 60,
      avgBuyPx: null,
      avgSellPx: 15,
    },
    expect.objectContaining({ coin: '@107', buyNtl: 10, avgBuyPx: 5, avgSellPx: null }),
  ]);
});

test('a rebate stands on the received side alone, and the builder has no part in it', () => {
  const fills = [
    fill({ fee: 3, builderFee: 1 }),
    fill({ coin: '@107', feeToken: 'HYPE', fee: 1, builderFee: 0.2 }),
    fill({ fee: -2, builderFee: 1 }),
  ];
  expect(feeAllocations(fills, MONDAY, HYPE)).toEqual({
    paid: [
      { label: 'HYPE/USDC', value: 5 },
      { label: 'BTC', value: 3 },
    ],
    received: [{ label: 'BTC', value: 2 }],
    totalPaid: 8,
    totalBuilderPaid: 2,
  });
});

test('funding is summed by day and by market, and a payment of 0 was received', () => {
  const row = (time: number, coin: string, amount: number) =>
    ({ time, coin, amount, kind: 'funding' }) as AssetHistoryRow;
  const rows = [row(MONDAY + DAY_MS, 'ETH', 0), row(MONDAY + 1, 'BTC', -3), row(MONDAY, 'BTC', 1)];
  expect(fundingSummary(rows)).toEqual({
    total: -2,
    received: 1,
    paid: 3,
    daily: [
      { dayMs: MONDAY, amount: -2 },
      { dayMs: MONDAY + DAY_MS, amount: 0 },
    ],
    receivedByCoin: [
      { label: 'BTC', value: 1 },
      { label: 'ETH', value: 0 },
    ],
    paidByCoin: [{ label: 'BTC', value: 3 }],
  });
  expect(estFundingFee('long', 0.0001, 10_000)).toBe(-1);
  expect(estFundingFee('short', 0.0001, 10_000)).toBe(1);
});

test('transfers of a day are summed, and funding is none', () => {
  const row = (time: number, amount: number, kind: AssetHistoryRow['kind'] = 'transfer') =>
    ({ time, amount, kind }) as AssetHistoryRow;
  const rows = [
    row(MONDAY + DAY_MS + 5, -30),
    row(MONDAY + 9, -20),
    row(MONDAY + 5, 7, 'funding'),
    row(MONDAY, 100),
    row(MONDAY - 1, 1000),
  ];
  expect([...transfersPerDay(rows, MONDAY)]).toEqual([
    [MONDAY + DAY_MS, -30],
    [MONDAY, 80],
  ]);
});

test('what goes from Perps to Spot and back has not left, and what comes to Spot counts', () => {
  const me = '0xabc';
  const update = (time: number, delta: LedgerUpdate['delta']): LedgerUpdate => ({
    time,
    hash: '0x1',
    delta,
  });
  const move = (usdc: string, toPerp: boolean) => ({ type: 'accountClassTransfer', usdc, toPerp });
  const sent = { type: 'spotTransfer', token: 'USDC', amount: '40', destination: me, user: '0x2' };
  const history = mergeAssetHistory(me, [
    update(MONDAY, { type: 'deposit', usdc: '1000' }),
    update(MONDAY + 1, move('500', false)),
    update(MONDAY + 2, move('120.5', true)),
    update(MONDAY + DAY_MS, sent),
    update(MONDAY + DAY_MS, { ...sent, token: 'HYPE' }),
  ]);
  expect([...transfersPerDay(usdcTransfers(history), MONDAY)]).toEqual([
    [MONDAY, 1000],
    [MONDAY + DAY_MS, 40],
  ]);
});

test.each([
  [{ data: { isPartial: false }, isError: false }, 'live', 'live'],
  [{ data: { isPartial: true }, isError: false }, 'live', 'partial'],
  [{ data: { isPartial: true }, isError: true }, 'stale', 'stale'],
  [{ data: undefined, isError: false }, 'loading', 'loading'],
  [{ data: undefined, isError: true }, 'unavailable', 'unavailable'],
])('a read of %j is %s, as a ledger %s', (read, source, ledger) => {
  expect(historySource(read)).toBe(source);
  expect(ledgerSource(read, read.data?.isPartial)).toBe(ledger);
});

test('a range without a day begins at a midnight', () => {
  expect(rangeStartBefore(MONDAY, '7D')).toBe(localDayStart(MONDAY - 6.5 * DAY_MS));
  // Over a change of clocks too.
  const start = rangeStartBefore(new Date(2026, 10, 20).getTime(), '3M');
  expect(start).toBe(localDayStart(start));
  expect(new Date(start).getDate()).toBe(22);
});
