import { useMutation } from '@tanstack/react-query';
import { useAgentSession } from '../permission/useAgentSession';
import { closeAll, type CloseAllRequest } from './closeAll';

/** Closes all positions, or those of one market. */
export function useCloseAllSigned() {
  const openSession = useAgentSession();
  return useMutation({
    mutationFn: async ({ owner, ...request }: CloseAllRequest) =>
      closeAll(request, openSession(owner)),
  });
}
