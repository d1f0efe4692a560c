import { useMutation } from '@tanstack/react-query';
import { useOrderSession } from '../permission/useOrderSession';
import { updateLeverage, type LeverageChange } from './updateLeverage';

export function useUpdateLeverageSigned() {
  const openSession = useOrderSession();
  return useMutation({
    mutationFn: async (change: LeverageChange) => updateLeverage(change, openSession()),
  });
}
