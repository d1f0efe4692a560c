import { useQuery } from '@tanstack/react-query';
import { fetchDexAccount } from '../userAccount';
import type { DexAccount } from './clearinghouse';

/** The user's account on one builder dex, as last read; never that of the main dex. */
export function useHlDexAccount(
  user: string | null | undefined,
  dex: string,
  intervalMs = 15_000,
): DexAccount | null {
  const { data } = useQuery({
    queryKey: ['venueDexAccount', user?.toLowerCase(), dex],
    enabled: Boolean(user && dex),
    refetchInterval: intervalMs,
    queryFn: ({ signal }) => fetchDexAccount(user!, dex, { signal }),
  });
  return data ?? null;
}
