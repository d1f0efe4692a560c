import { expect, test } from 'vitest';
import { parseUserFills } from '@/venue/history/fills';
import { sentFill } from '@/venue/testing/accountAnswers';
import { executionOrder } from './executionOrder';
import { orderFigures, todayRealized } from './fillFigures';
import { closedTrades, currentTrade, openTrade, tradeRoi } from './tradeEpisodes';

type Told = Partial<Parameters<typeof sentFill>[0]>;

/** A fill told by its position before and after it; 1 USDC of fees, a tenth of it the builder's. */
function fill(time: number, from: number, to: number, fields: Told = {}) {
  const sz = Number(Math.abs(to - from).toFixed(8));
  const sent = sentFill({
    time,
    startPosition: String(from),
    sz: String(sz),
    side: to > from ? 'B' : 'A',
    px: '100',
    fee: '1',
    builderFee: '0.1',
    ...fields,
  });
  return parseUserFills([sent], '0xa')[0]!;
}

const positions = (fills: readonly { startPosition: number }[]) =>
  fills.map(({ startPosition }) => startPosition);

test.each([
  ['newest first', [fill(1, 0.3, 0.6), fill(1, 0.1, 0.3), fill(1, 0, 0.1)], [0, 0.1, 0.3]],
  ['oldest first', [fill(1, 0, 0.1), fill(1, 0.1, 0.3), fill(1, 0.3, 0.6)], [0, 0.1, 0.3]],
  ['from flat to flat', [fill(2, 0, 5), fill(1, 2, 0), fill(1, 0, 2)], [0, 2, 0]],
  ['a circle, told by what follows', [fill(2, 2, 5), fill(1, 2, 0), fill(1, 0, 2)], [2, 0, 2]],
  ['on from the fill before', [fill(2, 0, 1), fill(2, 1, 0), fill(1, 0, 1)], [0, 1, 0]],
])('fills of one moment are put in order by their positions: %s', (_, fills, order) => {
  expect(positions(executionOrder(fills))).toEqual(order);
});

test('one fill closes a long and opens a short, and its fees are shared out', () => {
  const fills = [
    fill(4, -3, 0, { px: '80', closedPnl: '120', liquidation: {} as never }),
    fill(3, 2, -3, { px: '110', closedPnl: '15' }),
    fill(2, 1, 2, { px: '105' }),
    fill(1, 0, 1),
    fill(2, 0, 9, { coin: '@107' }),
  ];
  expect(closedTrades(fills)).toMatchObject([
    {
      side: 'short',
      openedMs: 3,
      closedMs: 4,
      liquidated: true,
      avgEntryPx: '110',
      avgClosePx: '80',
      fees: { venue: '1.44', builder: '0.16', total: '1.6' },
      closingPnl: '120',
      realized: '118.4',
    },
    {
      side: 'long',
      liquidated: false,
      maxSz: '2',
      closedVol: '2',
      avgEntryPx: '102.5',
      avgClosePx: '110',
      fees: { total: '2.4' },
      realized: '12.6',
      funding: null,
      result: null,
      fills: [{ role: 'open' }, { role: 'add' }, { role: 'close', sz: '2' }],
    },
  ]);
});

test('a trade that goes on is told apart from the last one, and from one whose start is missing', () => {
  const finished = [fill(2, 1, 0), fill(1, 0, 1)];
  const growing = [fill(4, 1, 3), fill(3, 0, 1), ...finished];
  const headless = [fill(4, 2, 1), ...finished];
  const startOf = (trade: ReturnType<typeof openTrade>) => trade?.openedMs ?? null;
  const told = (fills: typeof finished) =>
    [openTrade(fills, 'BTC'), currentTrade(fills, 'BTC')].map(startOf);
  expect(told(growing)).toEqual([3, 3]);
  expect(told(finished)).toEqual([null, 1]);
  expect(told(headless)).toEqual([null, null]);
});

test('funding counts from the opening on, and only where all of it is known', () => {
  const fills = [fill(20, 1, 0), fill(10, 0, 1)];
  const funding = [10, 11, 20, 21].map((time) => ({ time, coin: 'BTC', usdc: '-0.5' }));
  const since = (fundingCoveredFromMs: number) =>
    closedTrades(fills, { funding, fundingCoveredFromMs })[0];
  expect(since(10)).toMatchObject({ funding: '-1', realized: '-2', result: '-3' });
  expect(since(11)).toMatchObject({ funding: null, result: null });
  const open = currentTrade(fills.slice(1), 'BTC', { funding, fundingCoveredFromMs: 0 });
  expect(open?.funding).toBe('-1.5');
});

test('figures of an order, of a day and of what a margin has brought', () => {
  const fills = [fill(3, 1, 3, { px: '106', closedPnl: '0.1' }), fill(1, 0, 1)];
  expect(orderFigures(fills)).toMatchObject({ filledSz: '3', avgPx: '104', realized: '-1.9' });
  expect(orderFigures([]).avgPx).toBeNull();
  const funding = [2, 3].map((time) => ({ time, coin: 'BTC', usdc: '0.2' }));
  const spot = fill(3, 0, 1, { coin: 'PURR/USDC' });
  expect(todayRealized([spot, ...fills], funding, 3)).toMatchObject({
    closingPnl: '0.1',
    funding: '0.2',
    total: '-0.7',
  });
  const trade = { avgEntryPx: '100', maxSz: '2', realized: '10', liquidated: false };
  expect([20, 0, null].map((leverage) => tradeRoi(trade, leverage))).toEqual([100, NaN, NaN]);
  const lost = { ...trade, realized: '-10', liquidated: true };
  expect([20, 40].map((leverage) => tradeRoi(lost, leverage))).toEqual([-100, NaN]);
});
