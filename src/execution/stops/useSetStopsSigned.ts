import { useMutation } from '@tanstack/react-query';
import { useAgentSession } from '../permission/useAgentSession';
import { setStops, type SetStopsRequest } from './setStops';

export function useSetStopsSigned() {
  const openSession = useAgentSession();
  return useMutation({
    mutationFn: async (request: SetStopsRequest) => setStops(request, openSession(request.owner)),
  });
}
