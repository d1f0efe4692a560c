import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { PREVIEW } from '@/settings/auth';
import { readStateOf, type ReadState } from '../../kit/readState';
import { useCopyStore } from './copies';
import { deriveCopyData, serverCopyData, type CopyData } from './copyData';

/** Whom the signed-in user copies. */
export function useCopies(enabled: boolean): CopyData & ReadState {
  const copies = useCopyStore(({ relationships }) => relationships);
  const read = useQuery({
    queryKey: ['me', 'copies'],
    queryFn: () => answerOf(api.GET('/v1/me/copies')),
    enabled: enabled && !PREVIEW,
  });
  if (PREVIEW) return { ...deriveCopyData(copies), isLoading: false };
  return { ...serverCopyData(read.data?.relationships), ...readStateOf(read) };
}
