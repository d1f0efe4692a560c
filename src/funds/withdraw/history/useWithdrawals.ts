import { useQuery } from '@tanstack/react-query';
import { useIsFocused } from 'expo-router/react-navigation';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { fetchWithdrawals, WITHDRAWALS_KEY } from './fetchWithdrawals';

const LOOK_EVERY_MS = 15_000;

interface WithdrawalsOptions {
  /** Reads them again and again: the page shows what becomes of them. */
  follows?: boolean;
}

/** All withdrawals, newest first, read while the page is the one in front. */
export function useWithdrawals({ follows = true }: WithdrawalsOptions = {}) {
  const query = useQuery({
    queryKey: WITHDRAWALS_KEY,
    queryFn: fetchWithdrawals,
    enabled: useIsFocused(),
    // Old at once: whoever comes back sees what has happened meanwhile.
    staleTime: 0,
    refetchInterval: follows && LOOK_EVERY_MS,
  });
  return { rows: query.data ?? [], load: useLoadPhase(query, { selfRereads: follows }) };
}
