import { useMutation } from '@tanstack/react-query';
import type { HandleCheck } from '@contract/backend';
import { answerOf, api } from '@/core/api';
import { invalidate } from '@/core/queryClient';
import { queryKeys } from '@/core/queryKeys';

export const checkHandle = (handle: string): Promise<HandleCheck> =>
  answerOf(api.POST('/v1/me/handle/check', { body: { handle } }));

/** Sets the user's handle, or changes it. */
export const useClaimHandle = () =>
  useMutation({
    mutationFn: ({ handle }: { handle: string }) =>
      answerOf(api.POST('/v1/me/handle/claim', { body: { handle } })),
    onSuccess: () => invalidate(queryKeys.me),
  });
