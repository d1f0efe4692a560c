import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { useCloseAllSigned } from '@/execution/closing/useCloseAllSigned';
import { useSubmitSignedClose } from '@/execution/closing/useSubmitSignedClose';
import { useClosePosition } from '@/execution/order/paperOrders';
import { hlCoin } from '@/lib/venueCoin';
import type { Say } from '@/trade/toast/createTerminalToast';
import { useAction } from '@/ui/controls/useAction';
import { useStableCallback } from '@/ui/useStableCallback';
import { peekMid } from '@/venue/market';
import type { PositionList } from '../list/usePositionList';
import {
  closeAllPositions,
  closePosition,
  type ClosablePosition,
  type ClosingRoad,
} from './closePositions';

interface ClosingOptions {
  /** The positions on screen. */
  ids: readonly string[];
  /** What the venue says of each position, by coin. */
  figures: PositionList['figures'];
  /** Nobody can say now what is open. */
  isRefreshing: boolean;
  /** Only positions of this market are on screen. */
  onlySymbol?: string;
  dexes: readonly string[];
  say: Say;
}

/** The ways out of positions, at market. */
export function useClosing({ ids, figures, isRefreshing, onlySymbol, dexes, say }: ClosingOptions) {
  const { t } = useTranslation('qel');
  const user = useAuth();
  const { mutateAsync: closeSigned } = useSubmitSignedClose();
  const { mutateAsync: closeAllSigned } = useCloseAllSigned();
  const { mutateAsync: closePaper } = useClosePosition();
  const sizeOf = useStableCallback(({ symbol, side, size }: ClosablePosition) => {
    const szi = figures.get(hlCoin(symbol))?.szi ?? 0;
    const signed = side === 'long' ? szi : -szi;
    return signed > 0 ? signed : size;
  });
  const road: ClosingRoad = {
    isLive: user.mode === 'privy',
    user,
    closeSigned,
    closeAllSigned,
    closePaper,
    sizeOf,
    priceOf: (symbol) => peekMid(hlCoin(symbol)),
    t,
    say,
  };
  const { run: closeAll, busy: isClosingAll } = useAction(async () => {
    if (ids.length === 0) return;
    if (isRefreshing) return say('info', t('terminal.closeAllRefreshing'));
    await closeAllPositions({ ids, scope: { symbol: onlySymbol, dexes } }, road);
  });
  return {
    isClosingAll,
    closeAll: () => void closeAll(),
    closeOne: (position: ClosablePosition) => void closePosition(position, road),
  };
}
