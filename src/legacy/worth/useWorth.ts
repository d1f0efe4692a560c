import { heroTotal } from '@/portfolio/account/heroTotal';
import { useAccountLive } from '@/portfolio/account/useAccountLive';
import type { PortfolioBySpan } from '@/portfolio/periods/timeSpans';
import { usePortfolioSpans } from '@/portfolio/spans/usePortfolioSpans';
import { useAccountWorth } from '@/portfolio/worth/useAccountWorth';
import type { LoadPhase } from '@/ui/loading/loadPhase';

interface Worth {
  /** In USDC. Null while it is not known: that is not an empty account. */
  total: number | null;
  /** Null while the total is not known. */
  spans: PortfolioBySpan | null;
  /** Of the total. */
  phase: LoadPhase;
}

/**
 * What the account is worth, as the main family shows it, and what each span of time has brought.
 * Draws its owner with every mark of an open position.
 */
export function useWorth(): Worth {
  const { margin, spot, lent, phase } = useAccountWorth();
  const { total } = heroTotal(useAccountLive(margin), spot, lent);
  const spans = usePortfolioSpans(margin, total ?? 0);
  return { total, spans: total === null ? null : spans, phase };
}
