import type { PriceAlert } from '@contract/backend';
import { useMutation, useQuery } from '@tanstack/react-query';
import { invalidate, queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { sessionWatch } from '@/core/intentSession';
import {
  createPriceAlert,
  deletePriceAlert,
  fetchPriceAlerts,
  setPriceAlertEnabled,
} from './priceAlertCalls';

interface PriceAlertsOptions {
  enabled?: boolean;
  refetchIntervalMs?: number;
}

/** Without a symbol: the alerts of all markets. */
export const usePriceAlerts = (
  symbol = '',
  { enabled = true, refetchIntervalMs }: PriceAlertsOptions = {},
) =>
  useQuery({
    queryKey: [...queryKeys.priceAlerts, symbol],
    queryFn: () => fetchPriceAlerts(symbol),
    enabled,
    refetchInterval: refetchIntervalMs,
  });

export const useCreatePriceAlert = () =>
  useMutation({ mutationFn: createPriceAlert, onSuccess: readListsAgain });

/** The lists show the change at once, and take it back when the backend refuses. */
export const useTogglePriceAlert = () =>
  useMutation({
    mutationFn: ({ alertId, enabled }: { alertId: string; enabled: boolean }) =>
      setPriceAlertEnabled(alertId, enabled),
    async onMutate({ alertId, enabled }) {
      const isSameUser = sessionWatch();
      // An answer that is on its way knows nothing of the change.
      await queryClient.cancelQueries(allLists);
      const before = queryClient.getQueriesData<PriceAlert[]>(allLists);
      const status = enabled ? 'active' : 'disabled';
      patchLists((rows) => rows.map((row) => (row.id === alertId ? { ...row, status } : row)));
      return { before, isSameUser };
    },
    onSuccess: (alert) =>
      patchLists((rows) => rows.map((row) => (row.id === alert.id ? alert : row))),
    onError(_error, _change, shown) {
      if (!shown?.isSameUser()) return; // the lists of somebody else would come back
      for (const [key, rows] of shown.before) queryClient.setQueryData(key, rows);
    },
    onSettled: readListsAgain,
  });

export const useDeletePriceAlert = () =>
  useMutation({
    mutationFn: ({ alertId }: { alertId: string }) => deletePriceAlert(alertId),
    onSuccess: (_answer, { alertId }) =>
      patchLists((rows) => rows.filter(({ id }) => id !== alertId)),
    onSettled: readListsAgain,
  });

const allLists = { queryKey: queryKeys.priceAlerts };

function readListsAgain(): void {
  invalidate(queryKeys.priceAlerts);
}

const patchLists = (change: (rows: PriceAlert[]) => PriceAlert[]): void =>
  void queryClient.setQueriesData<PriceAlert[]>(allLists, (rows) => rows && change(rows));
