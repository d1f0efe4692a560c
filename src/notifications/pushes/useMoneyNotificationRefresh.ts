import { useEffect, useRef } from 'react';
import { invalidateBalances } from '@/portfolio/balances/invalidateBalances';
import { newMoneyNotificationIds } from '@/portfolio/balances/moneyNotifications';
import { useNotifications } from '../inbox/useNotifications';

/** For money whose push has not arrived: the list tells of it, too. */
export function useMoneyNotificationRefresh(): void {
  const { data: rows } = useNotifications(true);
  const seen = useRef<Set<string>>(undefined);
  useEffect(() => {
    if (!rows) return;
    // What the first list holds was there before the balances were read.
    const hasNews = seen.current && newMoneyNotificationIds(seen.current, rows).length > 0;
    seen.current = new Set([...(seen.current ?? []), ...rows.map(({ id }) => id)]);
    if (hasNews) void invalidateBalances();
  }, [rows]);
}
