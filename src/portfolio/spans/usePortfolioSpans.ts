import { useDevFixtures } from '@/core/preview/devFixtures';
import type { PortfolioBySpan } from '@/portfolio/periods/timeSpans';
import { MOCK_PORTFOLIO, ZERO_PORTFOLIO } from '@/portfolio/preview/mockPortfolio';
import { useTodayPnl } from '@/portfolio/today/useTodayPnl';
import { PREVIEW } from '@/settings/auth';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import { portfolioSpans } from './portfolioSpans';

/**
 * What each span of time has brought, up to the live marks. The account has to be read with its
 * history.
 */
export function usePortfolioSpans(margin: UnifiedMargin, totalValue: number): PortfolioBySpan {
  const today = useTodayPnl(margin);
  const isEmpty = useDevFixtures(({ zeroBalance }) => zeroBalance);
  if (PREVIEW) return isEmpty ? ZERO_PORTFOLIO : MOCK_PORTFOLIO;
  return portfolioSpans(totalValue, today, margin.balances.model);
}
