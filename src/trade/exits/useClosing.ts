import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { useCloseAllSigned } from '@/execution/closing/useCloseAllSigned';
import { useSubmitSignedClose } from '@/execution/closing/useSubmitSignedClose';
import { useClosePosition } from '@/execution/order/paperOrders';
import { hlCoin } from '@/lib/venueCoin';
import { useAction } from '@/ui/controls/useAction';
import { peekMid } from '@/venue/market';
import type { Say } from '../terminal/terminalToast';
import {
  closeAllPositions,
  closePosition,
  type ClosablePosition,
  type ClosingRoad,
} from './closePositions';

interface ClosingOptions {
  /** The positions on screen. */
  ids: readonly string[];
  /** Nobody can say now what is open. */
  isRefreshing: boolean;
  /** Only positions of this market are on screen. */
  onlySymbol?: string;
  dexes: readonly string[];
  say: Say;
}

/** The ways out of positions, at market. */
export function useClosing({ ids, isRefreshing, onlySymbol, dexes, say }: ClosingOptions) {
  const { t } = useTranslation('qel');
  const user = useAuth();
  const { mutateAsync: closeSigned } = useSubmitSignedClose();
  const { mutateAsync: closeAllSigned } = useCloseAllSigned();
  const { mutateAsync: closePaper } = useClosePosition();
  const road: ClosingRoad = {
    isLive: user.mode === 'privy',
    user,
    closeSigned,
    closeAllSigned,
    closePaper,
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
