import { useMutation } from '@tanstack/react-query';
import { useOrderSession } from '../permission/useOrderSession';
import { setStops, type SetStopsRequest } from './setStops';

export function useSetStopsSigned() {
  const openSession = useOrderSession();
  return useMutation({
    mutationFn: async (request: SetStopsRequest) => setStops(request, openSession(request.owner)),
  });
}
