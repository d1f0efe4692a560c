import { useMutation } from '@tanstack/react-query';
import { api, fail } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';

/** Dismisses stops that were saved for a position and never armed at the venue. */
export const useAckStops = () =>
  useMutation({
    async mutationFn({ positionId: id }: { positionId: string }) {
      const { error } = await api.POST('/v1/positions/{id}/stops-ack', {
        params: { path: { id } },
      });
      if (error) fail(error);
      invalidate(queryKeys.positions);
    },
  });
