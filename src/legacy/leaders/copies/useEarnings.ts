import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { PREVIEW } from '@/settings/auth';
import { earningsOf, SAMPLE_EARNINGS, type Earnings } from './earnings';

export function useEarnings(enabled: boolean): Earnings {
  const { data } = useQuery({
    queryKey: ['me', 'earnings'],
    queryFn: () => answerOf(api.GET('/v1/me/earnings')),
    enabled: enabled && !PREVIEW,
  });
  return PREVIEW ? SAMPLE_EARNINGS : earningsOf(data);
}
