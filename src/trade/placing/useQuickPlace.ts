import { useAuth } from '@/auth/authContext';
import { currentIntentSessionGeneration } from '@/core/intentSession';
import { abandonOrderSpan, markOrderTap } from '@/core/metrics';
import { useProvisionAgent } from '@/execution/useProvisionAgent';
import { useAction } from '@/ui/useAction';
import { quickPlace, type QuickOrder, type QuickPlaceResult } from './quickPlace';
import { useOneTapOrder } from './useOneTapOrder';

/** Places from a sheet of its own. A call while one runs answers "none" and changes nothing. */
export function useQuickPlace() {
  const isLive = useAuth().mode === 'privy';
  const { ensure, status } = useProvisionAgent();
  const { place } = useOneTapOrder();

  const { run, busy } = useAction((order: QuickOrder) => {
    const generation = currentIntentSessionGeneration();
    // What is not read yet does not hold the order up: its own way asks again.
    const isMissing = isLive && status !== undefined && status !== 'approved';
    return quickPlace(order, {
      setUp: isMissing ? ensure : null,
      isSameUser: () => generation === currentIntentSessionGeneration(),
      async place(...request) {
        markOrderTap();
        return place(...request).finally(abandonOrderSpan);
      },
    });
  });

  return {
    busy,
    place: async (order: QuickOrder): Promise<QuickPlaceResult> =>
      (await run(order)) ?? { kind: 'none' },
  };
}
