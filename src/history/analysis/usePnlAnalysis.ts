import { useIsFocused } from 'expo-router/react-navigation';
import { useAccountMargin } from '@/portfolio/account/useAccountMargin';
import { tradesKnownFrom } from '@/portfolio/fills/tradesKnownFrom';
import { useVenueFillHistory } from '@/portfolio/fills/useVenueFillHistory';
import { ASSET_HISTORY_WINDOW_MS } from '@/portfolio/ledger/assetHistoryQuery';
import { useAssetHistory } from '@/portfolio/ledger/useAssetHistory';
import { dailyResults, summarizeDays } from '@/portfolio/periods/dailyResults';
import { usePnlDayBoundaries } from '@/portfolio/periods/dayBoundaries';
import { periodResult } from '@/portfolio/periods/periodResult';
import { ACCOUNT_PNL_BOOK } from '@/portfolio/periods/pnlSeries';
import { useAccountHistoryRead } from '@/portfolio/today/useAccountHistoryRead';
import { useDayStart } from '@/portfolio/today/useDayStart';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import type { AccountMode } from '@/venue/account/mode/accountMode';
import type { PortfolioWindows } from '@/venue/account/portfolio';
import { useOwnWallet } from '../useOwnWallet';
import { dayPoints } from './sums/dayPoints';
import { feeAllocations } from './sums/feeAllocations';
import { fillsPerDay } from './sums/fillsPerDay';
import { historySource, ledgerSource, type HistorySource } from './sums/historySource';
import { rangeStartBefore, rangeWindow, type PnlRange } from './sums/pnlRange';
import { symbolStats } from './sums/symbolStats';
import { transfersPerDay, usdcTransfers } from './sums/transfersPerDay';
import { useSpotFillLabels } from './useSpotFillLabels';

export type PnlAnalysis = ReturnType<typeof usePnlAnalysis>;

/** What the days of a range have brought, from the venue's three histories of the account. */
export function usePnlAnalysis(range: PnlRange) {
  const wallet = useOwnWallet();
  const margin = useAccountMargin({ history: true });
  const accountRead = useAccountHistoryRead(margin);
  const fillRead = useVenueFillHistory(wallet, useIsFocused());
  const ledgerRead = useAssetHistory(wallet);
  const loads = {
    account: useLoadPhase(accountRead, { selfRereads: true }),
    fills: useLoadPhase(fillRead),
    ledger: useLoadPhase(ledgerRead),
  };

  const { labels, areMissing } = useSpotFillLabels(fillRead.data);
  const fills = historySource(fillRead);
  const hasFills = fills === 'live' || fills === 'stale';
  const fillTotals: HistorySource = hasFills && areMissing ? 'partial' : fills;
  const { model } = margin.balances;
  const { points, summary, from } = useRangeDays(margin, range);
  const tradesFrom = tradesKnownFrom(fillRead.data ?? []);

  return {
    margin,
    loads,
    sources: {
      account: historySource(accountRead),
      fills,
      /** Of sums over all markets. */
      fillTotals,
      ledger: ledgerSource(
        ledgerRead,
        ledgerRead.data?.isPartial || ledgerRead.data?.isSpotPartial,
      ),
    },
    periods: periodsOf(accountRead.data, model),
    points,
    summary,
    /** Where the range begins. */
    from,
    labels,
    trades: fillsPerDay(fillRead.data ?? [], from, undefined, labels),
    /** Of earlier days it is not known what was traded. */
    tradesFrom,
    /** Sums of the range's trades are without its older ones. */
    lacksTrades: from < tradesFrom,
    symbols: symbolStats(fillRead.data ?? [], from, labels),
    fees: feeAllocations(fillRead.data ?? [], from, labels),
    transfers: transfersPerDay(ledgerRead.data ? usdcTransfers(ledgerRead.data) : [], from),
    /** Of earlier days it is not known what was moved. */
    transfersFrom: ledgerRead.dataUpdatedAt - ASSET_HISTORY_WINDOW_MS,
  };
}

/** Apart from all else that is read, so that days are worked out only when their own record changes. */
function useRangeDays({ history, balances }: UnifiedMargin, range: PnlRange) {
  const boundaries = usePnlDayBoundaries(history?.wallet);
  const today = useDayStart();
  const portfolio = history?.portfolio;
  const { model } = balances;
  const { window, lastDays } = rangeWindow(range);
  const options = { book: ACCOUNT_PNL_BOOK, lastDays, beforeMidnight: boundaries } as const;
  const days = portfolio ? dailyResults(window, portfolio, model, options) : [];
  return {
    points: dayPoints(days),
    summary: summarizeDays(days),
    from: days[0]?.fromMs ?? rangeStartBefore(today, range),
  };
}

function periodsOf(windows: PortfolioWindows | undefined, model: AccountMode) {
  const resultOf = (window: 'week' | 'month' | 'allTime') =>
    windows ? periodResult(window, windows, model, { book: ACCOUNT_PNL_BOOK }) : null;
  return { week: resultOf('week'), month: resultOf('month'), allTime: resultOf('allTime') };
}
