import { useQuery } from '@tanstack/react-query';
import { fetchUserFees } from '@/venue/userAccount';

const USER_FEES_STALE_MS = 300_000;

/** What the venue takes from this user. It changes once a day. */
export const useUserFees = (user: string | null | undefined, enabled: boolean) =>
  useQuery({
    queryKey: ['hl', 'userFees', (user ?? '').toLowerCase()],
    queryFn: ({ signal }) => fetchUserFees(user!, { signal }),
    enabled: enabled && !!user,
    staleTime: USER_FEES_STALE_MS,
  });
