import { useIsFocused } from 'expo-router/react-navigation';
import { useAccountMargin } from '@/portfolio/account/useAccountMargin';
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
import type { AccountMode } from '@/venue/account/mode/accountMode';
import type { PortfolioWindows } from '@/venue/account/portfolio';
import { useOwnWallet } from '../useOwnWallet';
import { dayPoints } from './sums/dayPoints';
import { fillsPerDay } from './sums/fillsPerDay';
import { historySource, ledgerSource, type HistorySource } from './sums/historySource';
import { rangeStartBefore, rangeWindow, type PnlRange } from './sums/pnlRange';
import { transfersPerDay } from './sums/transfersPerDay';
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
  const boundaries = usePnlDayBoundaries(margin.history?.wallet);
  const { window, lastDays } = rangeWindow(range);
  const days = accountRead.data
    ? dailyResults(window, accountRead.data, model, {
        book: ACCOUNT_PNL_BOOK,
        lastDays,
        beforeMidnight: boundaries,
      })
    : [];
  const today = useDayStart();
  const from = days[0]?.dayMs ?? rangeStartBefore(today, range);

  return {
    margin,
    loads,
    sources: {
      account: historySource(accountRead),
      fillTotals,
      ledger: ledgerSource(ledgerRead),
    },
    periods: periodsOf(accountRead.data, model),
    points: dayPoints(days),
    summary: summarizeDays(days),
    trades: fillsPerDay(fillRead.data ?? [], from, undefined, labels),
    transfers: transfersPerDay(ledgerRead.data?.rows ?? [], from),
    /** Of earlier days it is not known what was moved. */
    transfersFrom: ledgerRead.dataUpdatedAt - ASSET_HISTORY_WINDOW_MS,
  };
}

function periodsOf(windows: PortfolioWindows | undefined, model: AccountMode) {
  const resultOf = (window: 'week' | 'month' | 'allTime') =>
    windows ? periodResult(window, windows, model, { book: ACCOUNT_PNL_BOOK }) : null;
  return { week: resultOf('week'), month: resultOf('month'), allTime: resultOf('allTime') };
}
