import { useTranslation } from 'react-i18next';
import { useSubmitSignedSpotOrder } from '@/execution/spot/useSubmitSignedSpotOrder';
import type { UserError } from '@/i18n/userError';
import { userMessage } from '@/i18n/userMessage';
import { bestPricesOf } from '@/trade/placing/crossChoice';
import { usePlacing } from '@/trade/placing/usePlacing';
import type { Say } from '@/trade/toast/createTerminalToast';
import { useStableCallback } from '@/ui/useStableCallback';
import type { BboRef } from '@/venue/book/useHlBboRef';
import type { SpotTicketOrder } from '../ticket/spotTicketOrder';
import { placeSpotOrder } from './placeSpotOrder';

/**
 * Places what the spot ticket hands over.
 * @param shown the pair on screen, whose prices `best` holds
 */
export function useSpotPlacement(shown: number, best: BboRef, say: Say) {
  const { t } = useTranslation('qel');
  const { mutateAsync: submit } = useSubmitSignedSpotOrder();
  const { place, isReceiptShown, isPlacing, resetNonce } = usePlacing(say);
  const bestPrices = useStableCallback((pairIndex: number) =>
    bestPricesOf(pairIndex === shown ? best.current : null),
  );
  return {
    resetNonce,
    isPlacing,
    place(order: SpotTicketOrder) {
      const { displayName: base } = order.market;
      const button = t(order.side === 'buy' ? 'spotTrade.buyBase' : 'spotTrade.sellBase', { base });
      place(
        ({ setUp, feelFailure }) =>
          placeSpotOrder(order, { setUp, bestPrices, submit, t }).catch(feelFailure),
        { button },
      );
    },
    refuse(problem: UserError) {
      if (problem.code === 'spotTrade.sizeEmpty' && isReceiptShown()) return;
      say('err', userMessage(problem, t));
    },
  };
}
