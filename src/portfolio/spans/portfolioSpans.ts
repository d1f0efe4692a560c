import { num } from '@/lib/exactDecimal';
import { periodResult } from '@/portfolio/periods/periodResult';
import { ACCOUNT_PNL_BOOK, PNL_WINDOWS } from '@/portfolio/periods/pnlSeries';
import type { PortfolioBySpan, PortfolioSpan } from '@/portfolio/periods/timeSpans';
import type { TodayPnl } from '@/portfolio/today/useTodayPnl';
import type { AccountMode } from '@/venue/account/mode/accountMode';

/** Without a result there is nothing to draw, and nothing earned. */
export function portfolioSpans(
  totalValue: number,
  { history, pnl, pct }: Pick<TodayPnl, 'history' | 'pnl' | 'pct'>,
  accountMode: AccountMode,
): PortfolioBySpan {
  const [day, week, month, allTime] = PNL_WINDOWS.map((window) => {
    const result =
      history && periodResult(window, history.portfolio, accountMode, { book: ACCOUNT_PNL_BOOK });
    return {
      isUnknown: !history,
      pnlAbs: result ? num(result.pnl) : 0,
      pnlPct: result?.pct ?? 0,
      points: (result?.points ?? [])
        .flatMap(({ equity, pnl }) => (equity === null ? [] : { y: num(equity), pnl: num(pnl) }))
        .map((point, x) => ({ x, ...point })),
    };
  }) as [Figures, Figures, Figures, Figures];
  const today = {
    isUnknown: pnl === null,
    pnlAbs: pnl ?? 0,
    pnlPct: pct ?? 0,
    pnlPctAbsent: pct === null && !!pnl,
  };
  return {
    '1D': { span: '1D', totalValue, ...day, ...today },
    '1W': { span: '1W', totalValue, ...week },
    '1M': { span: '1M', totalValue, ...month },
    // The venue has no curves of three months or of a year: the nearest ones stand in.
    '3M': { span: '3M', totalValue, ...month },
    '1Y': { span: '1Y', totalValue, ...allTime },
    ALL: { span: 'ALL', totalValue, ...allTime },
  };
}

type Figures = Pick<PortfolioSpan, 'isUnknown' | 'pnlAbs' | 'pnlPct' | 'points'>;
