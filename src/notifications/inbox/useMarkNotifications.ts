import { useMutation } from '@tanstack/react-query';
import { api, fail } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { PREVIEW } from '@/settings/auth';

const listAgain = () => invalidate(queryKeys.notifications);

/** Tells the backend that one has been read. A sample of a preview build is not the backend's. */
export async function sendRead({ id }: { id: string }): Promise<void> {
  if (PREVIEW) return;
  const { error } = await api.POST('/v1/notifications/{id}/read', { params: { path: { id } } });
  if (error) fail(error);
}

export const useMarkRead = () => useMutation({ mutationFn: sendRead, onSuccess: listAgain });

export const useMarkAllRead = () =>
  useMutation({
    async mutationFn() {
      const { error } = await api.POST('/v1/notifications/read-all');
      if (error) fail(error);
    },
    onSuccess: listAgain,
  });
