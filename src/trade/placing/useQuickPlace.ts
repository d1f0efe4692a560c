import { sessionWatch } from '@/core/intentSession';
import { abandonOrderSpan, markOrderTap } from '@/core/reports/metrics';
import { hlCoin } from '@/lib/venueCoin';
import { useAction } from '@/ui/controls/useAction';
import { peekMid } from '@/venue/market';
import { quickPlace, type QuickOrder, type QuickPlaceResult } from './quickPlace';
import { useOneTapOrder } from './useOneTapOrder';
import { useSetUp } from './useSetUp';

/** Places from a sheet of its own. A call while one runs answers "none" and changes nothing. */
export function useQuickPlace() {
  const setUp = useSetUp();
  const { place } = useOneTapOrder();

  const { run, busy } = useAction((order: QuickOrder) =>
    quickPlace(
      { ...order, tappedPx: peekMid(hlCoin(order.symbol)) },
      {
        setUp,
        isSameUser: sessionWatch(),
        async place(...request) {
          markOrderTap();
          return place(...request).finally(abandonOrderSpan);
        },
      },
    ),
  );

  return {
    busy,
    place: async (order: QuickOrder): Promise<QuickPlaceResult> =>
      (await run(order)) ?? { kind: 'none' },
  };
}
