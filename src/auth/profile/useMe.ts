import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { isFailing } from '@/core/backend/connectivity';
import { queryKeys } from '@/core/cache/queryKeys';

const ERROR_RETRY_MS = 4000;

/**
 * The backend's record of whoever is signed in. It is asked for until it comes: by it the app knows
 * where this person may not trade, and whose wallet signs without a question.
 */
export const useMe = (enabled: boolean) =>
  useQuery({
    queryKey: queryKeys.me,
    queryFn: () => answerOf(api.GET('/v1/me')),
    enabled,
    refetchInterval: ({ state }) => isFailing(state) && ERROR_RETRY_MS,
  });
