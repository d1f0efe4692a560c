import { useTranslation } from 'react-i18next';
import { sessionWatch } from '@/core/intentSession';
import { splitSymbol } from '@/lib/priceFormat';
import { beginTap } from '@/trade/placing/beginTap';
import { bestPricesOf } from '@/trade/placing/crossChoice';
import { placeFromTicket } from '@/trade/placing/placeFromTicket';
import { twapStartedReceipt } from '@/trade/placing/receipts';
import { useOneTapOrder } from '@/trade/placing/useOneTapOrder';
import { usePlacing, type PlacedReceipt, type PlacingTap } from '@/trade/placing/usePlacing';
import { useTwapOrder } from '@/trade/placing/useTwapOrder';
import { useScaledPreview } from '@/trade/scaled/useScaledPreview';
import { assertAdmitted } from '@/trade/settings/admission';
import type { SettingsGate } from '@/trade/settings/settingsGate';
import type {
  OneTapIntent,
  OrderFormIntent,
  OrderSide,
  ReduciblePosition,
  ScaledIntent,
  TwapIntent,
} from '@/trade/ticket/intent';
import type { Say } from '@/trade/toast/createTerminalToast';
import { useHlBboRef } from '@/venue/book/useHlBboRef';
import { peekMid } from '@/venue/market';

interface TicketMarket {
  coin: string;
  /** What reduce-only orders reduce. */
  position: ReduciblePosition | null;
  /** In USDC; null until it is known. */
  avbl: number | null;
}

/** Places what the ticket of perpetuals hands over, whatever its type. */
export function useTicketPlacement(
  gate: SettingsGate,
  { coin, position, avbl }: TicketMarket,
  say: Say,
) {
  const { t } = useTranslation('qel');
  const { place: placeOneTap } = useOneTapOrder();
  const startTwap = useTwapOrder();
  const best = useHlBboRef(coin);
  const bestPrices = () => bestPricesOf(best.current);
  const { place, tellPlaced, isReceiptShown, isPlacing, resetNonce } = usePlacing(say);
  const ladder = useScaledPreview({
    gate,
    avbl,
    position,
    bestPrices,
    onPlaced: (text) => tellPlaced({ text }),
  });

  async function previewLadder(
    side: OrderSide,
    intent: ScaledIntent,
    { setUp, feelFailure }: PlacingTap,
  ): Promise<null> {
    const isSameUser = sessionWatch();
    const pass = await beginTap(intent, { gate, setUp });
    try {
      if (isSameUser()) ladder.show(side, intent, pass);
    } catch (error) {
      feelFailure(error);
    }
    return null;
  }

  const placeOrder = (
    side: OrderSide,
    intent: OneTapIntent,
    { setUp, feelFailure }: PlacingTap,
  ): Promise<PlacedReceipt | null> =>
    placeFromTicket(side, intent, {
      gate,
      setUp,
      tappedPx: peekMid(coin),
      bestPrices,
      place: (...order) => placeOneTap(...order).catch(feelFailure),
      t,
    });

  async function placeTwap(
    side: OrderSide,
    intent: TwapIntent,
    { setUp, feelFailure, say: tell }: PlacingTap,
  ): Promise<PlacedReceipt | null> {
    const isSameUser = sessionWatch();
    const pass = await beginTap(intent, { gate, setUp });
    const { symbol } = pass;
    const preSubmit = () => assertAdmitted(gate, pass);
    const request = { symbol, side, intent, position, preSubmit };
    const { status, terms } = await startTwap(request).catch(feelFailure);
    if (status === 'checking') {
      // Its amount stays in the ticket until it is known whether it runs.
      if (isSameUser()) tell('info', t('twapTicket.checking'));
      return null;
    }
    return { text: twapStartedReceipt(t, { ...terms, base: splitSymbol(symbol).base }) };
  }

  return {
    resetNonce,
    isPlacing: isPlacing || ladder.sheet.busy,
    ladder: ladder.sheet,
    place(side: OrderSide, intent: OrderFormIntent) {
      if (isReceiptShown() && !(intent.notionalUsdc > 0)) return;
      const button = t(side === 'long' ? 'orderForm.buyLong' : 'orderForm.sellShort');
      place(
        (tap) => {
          if (intent.type === 'Scaled') return previewLadder(side, intent, tap);
          if (intent.type === 'TWAP') return placeTwap(side, intent, tap);
          return placeOrder(side, intent, tap);
        },
        { button, symbol: gate.view().symbol },
      );
    },
  };
}
