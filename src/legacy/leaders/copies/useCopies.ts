import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { PREVIEW } from '@/settings/auth';
import { useCopyStore } from './copies';
import { deriveCopyData, serverCopyData, type CopyData } from './copyData';

/** Whom the signed-in user copies. */
export function useCopies(enabled: boolean): CopyData {
  const copies = useCopyStore(({ relationships }) => relationships);
  const { data } = useQuery({
    queryKey: ['me', 'copies'],
    queryFn: () => answerOf(api.GET('/v1/me/copies')),
    enabled: enabled && !PREVIEW,
  });
  return PREVIEW ? deriveCopyData(copies) : serverCopyData(data?.relationships);
}
