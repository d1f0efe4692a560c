import { useTranslation } from 'react-i18next';
import { useAction } from '@/ui/controls/useAction';
import { useHlBboRef } from '@/venue/book/useHlBboRef';
import { peekMid } from '@/venue/market';
import type { SettingsGate } from '../settings/settingsGate';
import type { OneTapIntent, OrderSide } from '../ticket/intent';
import { bestPricesOf } from './crossChoice';
import { quickPlace, type QuickPlaceResult } from './quickPlace';
import { useOneTapOrder } from './useOneTapOrder';
import { useSetUp } from './useSetUp';

/**
 * Places from a sheet of its own, in the market of its gate. A call while one runs answers "none"
 * and changes nothing.
 */
export function useQuickPlace(gate: SettingsGate, coin: string) {
  const { t } = useTranslation('qel');
  const setUp = useSetUp();
  const { place } = useOneTapOrder();
  const best = useHlBboRef(coin);
  const { run, busy } = useAction((side: OrderSide, intent: OneTapIntent) =>
    quickPlace(side, intent, {
      gate,
      setUp,
      tappedPx: peekMid(coin),
      bestPrices: () => bestPricesOf(best.current),
      place,
      t,
    }),
  );

  return {
    busy,
    place: async (side: OrderSide, intent: OneTapIntent): Promise<QuickPlaceResult> =>
      (await run(side, intent)) ?? { kind: 'none' },
  };
}
