import type { HomeTimeSpan, PortfolioBySpan } from '@/portfolio/periods/timeSpans';
import { PREVIEW } from '@/settings/auth';
import { OWN_EVENT_FIXTURES } from '../builtIn/leaderEvents';
import type { TraderPeriod } from '../builtIn/traderFigures';
import { drawdownPct } from './drawdown';
import type { TraderVM } from './traderVM';

const SPANS: Record<TraderPeriod, HomeTimeSpan> = {
  '24h': '1D',
  '7d': '1W',
  '30d': '1M',
  all: 'ALL',
};

interface OwnWorth {
  /** Null while it is not known. */
  total: number | null;
  spans: PortfolioBySpan | null;
}

/** How the signed-in user stands, and what the period has brought them. */
export function ownFigures({ total, spans }: OwnWorth, period: TraderPeriod) {
  const named = spans?.[SPANS[period]];
  const span = named?.isUnknown ? undefined : named;
  return {
    equity: total ?? undefined,
    pnl30dUsd: span?.pnlAbs,
    pnl30dPct: span?.pnlPctAbsent ? undefined : span?.pnlPct,
    drawdownPct: span && span.points.length > 1 ? drawdownPct(span.points) : undefined,
    curve: span?.points ?? [],
    // Nobody is asked for money before their account has been read.
    funded: total === null || total > 0,
    activity: PREVIEW ? OWN_EVENT_FIXTURES : [],
    simulated: PREVIEW,
  } satisfies Partial<TraderVM>;
}

/** By what the signed-in user is called here. */
export const ownHandle = (handle: string | undefined, email: string | undefined): string =>
  handle || email?.split('@')[0] || 'trader';
