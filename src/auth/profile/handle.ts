import type { HandleCheck } from '@contract/backend';
import { answerOf, api } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';

export const checkHandle = (handle: string): Promise<HandleCheck> =>
  answerOf(api.POST('/v1/me/handle/check', { body: { handle } }));

/** Sets the user's handle, or changes it. */
export async function claimHandle(handle: string): Promise<void> {
  await answerOf(api.POST('/v1/me/handle/claim', { body: { handle } }));
  invalidate(queryKeys.me);
}
