import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import type { PortfolioWindows } from '@/venue/account/portfolio';

/** The venue's record of the account in the form of a query. */
export interface AccountHistoryRead {
  data: PortfolioWindows | undefined;
  isError: boolean;
  isFetching: boolean;
  isLoading: boolean;
  isSuccess: boolean;
  error: unknown;
  refetch(): void;
  dataUpdatedAt: number;
}

export function useAccountHistoryRead({
  history,
  historyFailed,
  historyError,
  retry,
}: UnifiedMargin): AccountHistoryRead {
  const isError = history ? history.stale : historyFailed;
  const isLoading = !history && !isError;
  return {
    data: history?.portfolio,
    isError,
    isFetching: isLoading,
    isLoading,
    isSuccess: history !== null,
    error: isError ? (historyError ?? new Error('portfolio history unavailable')) : null,
    refetch: retry,
    dataUpdatedAt: history?.at ?? 0,
  };
}
