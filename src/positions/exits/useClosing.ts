import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { useCloseAllSigned } from '@/execution/closing/useCloseAllSigned';
import { useSubmitSignedClose } from '@/execution/closing/useSubmitSignedClose';
import { useClosePosition } from '@/execution/order/paperOrders';
import { useSubmitSignedOrder } from '@/execution/order/useSubmitSignedOrder';
import { hlCoin } from '@/lib/venueCoin';
import type { MarketDirectory } from '@/markets/marketDirectory';
import { readOpenSize, sizeOnSide } from '@/trade/placing/readOpenSize';
import type { Say } from '@/trade/toast/createTerminalToast';
import { useAction } from '@/ui/controls/useAction';
import { useStableCallback } from '@/ui/useStableCallback';
import { peekMid } from '@/venue/market';
import type { ShownPosition } from '../list/positionRounds';
import type { PositionList } from '../list/usePositionList';
import { closePosition, type CloseOrder } from './closePosition';
import { closeAllPositions, type ClosablePosition, type ClosingRoad } from './closePositions';
import { markNow } from './markNow';
import { sizeToClose } from './sizeToClose';

interface ClosingOptions {
  /** The positions on screen. */
  shown: readonly ShownPosition[];
  /** What the venue says of each position, by coin. */
  figures: PositionList['figures'];
  /** Nobody can say now what is open. */
  isRefreshing: boolean;
  /** Only positions of this market are on screen. */
  onlySymbol?: string;
  /** Whether orders or TWAPs go on that may open positions. */
  opensMore?: () => boolean;
  dexes: readonly string[];
  markets: MarketDirectory;
  say: Say;
}

/** The ways out of positions, at market. */
export function useClosing({
  shown,
  figures,
  isRefreshing,
  onlySymbol,
  opensMore,
  dexes,
  markets,
  say,
}: ClosingOptions) {
  const { t } = useTranslation('qel');
  const user = useAuth();
  const { mutateAsync: closeSigned } = useSubmitSignedClose();
  // Not while the user is still being asked.
  const { mutateAsync: closeAllSigned, isPending: isClosingAll } = useCloseAllSigned();
  const { mutateAsync: closePaper } = useClosePosition();
  const { mutateAsync: placeOrder } = useSubmitSignedOrder();
  const sizeOf = useStableCallback((position: ClosablePosition) => {
    const { symbol, side, size } = position;
    const listed = shown.find(({ row }) => row.symbol === symbol && row.side === side)?.row;
    return sizeToClose(user.walletAddress ?? '', position, {
      venue: sizeOnSide(figures.get(hlCoin(symbol))?.szi, side),
      others: [size, Number(listed?.size ?? 0)],
    });
  });
  const road: ClosingRoad = {
    isLive: user.mode === 'privy',
    user,
    closeSigned,
    closeAllSigned,
    closePaper,
    placeOrder,
    sizeOf,
    leftOf: (position) => readOpenSize(user.walletAddress ?? '', position),
    // The mark first: in a thin book anybody can move the middle.
    priceOf: (symbol) => markNow(user.walletAddress, symbol, peekMid(hlCoin(symbol))),
    szDecimalsOf: (symbol) => markets.get(hlCoin(symbol))?.szDecimals,
    t,
    say,
  };
  const { run: closeAll } = useAction(async () => {
    const ids = shown.map(({ row }) => row.id);
    if (ids.length === 0) return;
    if (isRefreshing) return say('info', t('terminal.closeAllRefreshing'));
    const scope = { symbol: onlySymbol, dexes };
    await closeAllPositions({ ids, scope, opensMore: opensMore?.() }, road);
  });
  return {
    isClosingAll,
    closeAll: () => void closeAll(),
    closeOne: (order: CloseOrder) => closePosition(order, road),
  };
}
