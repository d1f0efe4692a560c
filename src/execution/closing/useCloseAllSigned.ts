import { useMutation } from '@tanstack/react-query';
import { useExitSession } from '../exits/useExitSession';
import { closeAll, type CloseAllRequest } from './closeAll';

/** Closes all positions, or those of one market. */
export function useCloseAllSigned() {
  const openSession = useExitSession();
  return useMutation({
    mutationFn: async ({ owner, ...request }: CloseAllRequest) =>
      closeAll(request, openSession(owner)),
  });
}
