import { DAY_MS } from '@/lib/durations';
import { clock } from '@/platform/clock';
import { localDayStart } from '@/portfolio/periods/localDays';
import { UNKNOWN_ACCOUNT_BALANCES } from '@/venue/account/balances/balances';
import { EMPTY_UNIFIED_MARGIN } from '@/venue/account/balances/unifiedMargin';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import type { PortfolioWindows } from '@/venue/account/portfolio';
import { MOCK_TOTAL_VALUE, ZERO_PORTFOLIO, MOCK_PORTFOLIO } from './mockPortfolio';

/** From the shortest window on, with the days that it goes back. Today begins at midnight. */
const WINDOWS = [
  ['day', '1D', 0],
  ['week', '1W', 7],
  ['month', '1M', 30],
  ['allTime', 'ALL', 400],
] as const;

const margins = new Map<boolean, UnifiedMargin>();

/** The account of preview builds, the same one for the whole run. */
export function mockMargin(isEmpty: boolean): UnifiedMargin {
  const known = margins.get(isEmpty) ?? buildMargin(isEmpty, clock.now());
  margins.set(isEmpty, known);
  return known;
}

function buildMargin(isEmpty: boolean, now: number): UnifiedMargin {
  const equity = isEmpty ? 0 : MOCK_TOTAL_VALUE;
  const common = { wallet: '', at: now, stale: false };
  return {
    ...EMPTY_UNIFIED_MARGIN,
    ready: true,
    totalAccountValue: equity,
    totalWithdrawable: equity,
    balances: {
      ...UNKNOWN_ACCOUNT_BALANCES,
      model: 'standard',
      ready: true,
      available: equity,
      equity,
    },
    account: {
      ...common,
      lanes: [],
      seq: 1,
      asked: now,
      moneyAsked: now,
      model: 'standard',
      equity,
      positions: [],
      byCoin: new Map(),
      spotRows: [],
    },
    history: { ...common, portfolio: windowsUntil(now, isEmpty), asked: now, equityAtRead: null },
    retry() {},
  };
}

/** Longer windows go on where the shorter ones begin, as those of the venue do. */
function windowsUntil(now: number, isEmpty: boolean): PortfolioWindows {
  const portfolio = isEmpty ? ZERO_PORTFOLIO : MOCK_PORTFOLIO;
  let curve: { t: number; worth: number }[] = [];
  return WINDOWS.map(([window, span, days]) => {
    const { points } = portfolio[span];
    const from = localDayStart(now) - days * DAY_MS;
    const earlier = points
      .map(({ x, y }) => ({
        t: Math.round(from + ((now - from) * x) / (points.length - 1)),
        worth: y,
      }))
      .filter(({ t }) => t < (curve[0]?.t ?? Infinity));
    curve = [...earlier, ...curve];
    const start = curve[0]?.worth ?? 0;
    return [
      window,
      {
        accountValueHistory: curve.map(({ t, worth }) => [t, worth.toFixed(2)]),
        pnlHistory: curve.map(({ t, worth }) => [t, (worth - start).toFixed(2)]),
      },
    ];
  });
}
