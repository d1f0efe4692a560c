import { expect, test } from 'vitest';
import { localDayStart } from '@/portfolio/periods/localDays';
import { HOME_TIME_SPANS } from '@/portfolio/periods/timeSpans';
import { mockMargin } from '@/portfolio/preview/mockMargin';
import { MOCK_PORTFOLIO, MOCK_TOTAL_VALUE } from '@/portfolio/preview/mockPortfolio';
import { todayLive } from '@/portfolio/today/todayLive';
import { venueToday } from '@/portfolio/today/todayProbe';
import { portfolioSpans } from './portfolioSpans';

test.each([
  [12, null, { isUnknown: false, pnlAbs: 12, pnlPct: 0, pnlPctAbsent: true }],
  [0, null, { isUnknown: false, pnlAbs: 0, pnlPct: 0, pnlPctAbsent: false }],
  [-3, -1.5, { isUnknown: false, pnlAbs: -3, pnlPct: -1.5, pnlPctAbsent: false }],
  [null, null, { isUnknown: true, pnlAbs: 0, pnlPct: 0, pnlPctAbsent: false }],
])('today’s %s with a share of %s, without a history', (pnl, pct, figures) => {
  const spans = portfolioSpans(50, { history: null, pnl, pct }, 'standard');
  expect(spans['1D']).toEqual({ span: '1D', totalValue: 50, points: [], ...figures });
  expect(spans.ALL).toMatchObject({ totalValue: 50, points: [], isUnknown: true });
});

test('the account of preview builds comes to the figures of its spans by the rules of any account', () => {
  const { history, balances, account } = mockMargin(false);
  const dayStart = localDayStart(history!.at);
  const { today } = venueToday(history!.portfolio, balances.model, dayStart)!;
  const { pnl, pct } = todayLive(today);
  const spans = portfolioSpans(account!.equity, { history, pnl, pct }, balances.model);
  for (const span of HOME_TIME_SPANS) {
    const { pnlAbs, pnlPct, totalValue, points } = spans[span];
    expect(totalValue).toBe(MOCK_TOTAL_VALUE);
    expect(points.at(-1)!.y).toBe(MOCK_TOTAL_VALUE);
    // Three months and a year show what the next shorter and longer span have brought.
    const expected = MOCK_PORTFOLIO[span === '3M' ? '1M' : span === '1Y' ? 'ALL' : span];
    expect(pnlAbs).toBeCloseTo(expected.pnlAbs, 2);
    // A whole life has no one sum that was at stake.
    expect(pnlPct).toBeCloseTo(expected.span === 'ALL' ? 0 : expected.pnlPct, 1);
  }
});
