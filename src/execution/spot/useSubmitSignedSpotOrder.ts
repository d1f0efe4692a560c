import { useMutation } from '@tanstack/react-query';
import { useExitSession } from '../exits/useExitSession';
import { submitSignedSpotOrder, type SpotOrderRequest } from './submitSignedSpotOrder';

/** Places one spot order. */
export function useSubmitSignedSpotOrder() {
  const openSession = useExitSession();
  return useMutation({
    mutationFn: async (request: SpotOrderRequest) => submitSignedSpotOrder(request, openSession()),
  });
}
