import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { queryKeys } from '@/core/cache/queryKeys';

/** The backend's record of whoever is signed in. */
export const useMe = (enabled: boolean) =>
  useQuery({ queryKey: queryKeys.me, queryFn: () => answerOf(api.GET('/v1/me')), enabled });
