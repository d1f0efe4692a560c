import { useMutation } from '@tanstack/react-query';
import { useExitSession } from '../exits/useExitSession';
import { setStops, type SetStopsRequest } from './setStops';

export function useSetStopsSigned() {
  const openSession = useExitSession();
  return useMutation({
    mutationFn: async (request: SetStopsRequest) => setStops(request, openSession(request.owner)),
  });
}
