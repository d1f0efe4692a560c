import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { PREVIEW } from '@/settings/auth';
import { readStateOf, type ReadState } from '../../kit/readState';
import { earningsOf, SAMPLE_EARNINGS, type Earnings } from './earnings';

export function useEarnings(enabled: boolean): Earnings & ReadState {
  const read = useQuery({
    queryKey: ['me', 'earnings'],
    queryFn: () => answerOf(api.GET('/v1/me/earnings')),
    enabled: enabled && !PREVIEW,
  });
  if (PREVIEW) return { ...SAMPLE_EARNINGS, isLoading: false };
  return { ...earningsOf(read.data), ...readStateOf(read) };
}
