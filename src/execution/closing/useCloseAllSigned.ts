import { useMutation } from '@tanstack/react-query';
import { useOrderSession } from '../permission/useOrderSession';
import { closeAll, type CloseAllRequest } from './closeAll';

/** Closes all positions, or those of one market. */
export function useCloseAllSigned() {
  const openSession = useOrderSession();
  return useMutation({
    mutationFn: async ({ owner, ...request }: CloseAllRequest) =>
      closeAll(request, openSession(owner)),
  });
}
