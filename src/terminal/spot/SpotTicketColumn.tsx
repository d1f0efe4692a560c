import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { useAwaitedApproval } from '@/auth/externalWallet/walletApproval';
import { useBuilderFee } from '@/execution/permission/builderFee';
import { TransferSheet } from '@/funds/transfers/TransferSheet';
import { useDexLanes } from '@/markets/useDexLanes';
import { clock } from '@/platform/clock';
import { checkOrderBuilder } from '@/signing/actions/orderBuilder';
import { spotFeeRates } from '@/spot/fees/feeRates';
import { useUserFees } from '@/spot/fees/useUserFees';
import type { SpotBalancesRead } from '@/spot/holdings/useSpotBalances';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import type { OrderFormProps, PickedText } from '@/trade/ticket/orderFormProps';
import { bboLevelPrice } from '@/trade/ticket/price/bboPrice';
import type { Say } from '@/trade/toast/createTerminalToast';
import { useDelayedFlag } from '@/ui/loading/useDelayedFlag';
import { useStableCallback } from '@/ui/useStableCallback';
import { useHlUnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import { spotPerpTransferOffered } from '@/venue/account/mode/accountMode';
import { useHlBboRef } from '@/venue/book/useHlBboRef';
import { useHlExecBookRef } from '@/venue/book/useHlExecBookRef';
import { useSpotPlacement } from './placing/useSpotPlacement';
import { spotFunds } from './ticket/spotFunds';
import { SpotOrderForm } from './ticket/SpotOrderForm';

/** A start takes a moment until it is known which dexes there are. */
const DEXES_LATE_AFTER_MS = 3000;

interface SpotTicketColumnProps {
  market: SpotMarket;
  spot: SpotBalancesRead;
  pickedPrice: PickedText | null;
  /** Counts orders that were lost and found. Their amount must not invite to place them again. */
  foundOrders: number;
  say: Say;
  onSliderDragging: (dragging: boolean) => void;
}

/** The order ticket of a pair, with all that it is reckoned by. */
export function SpotTicketColumn({
  market,
  spot,
  pickedPrice,
  foundOrders,
  say,
  onSliderDragging,
}: SpotTicketColumnProps) {
  const { walletAddress: wallet, mode } = useAuth();
  const isLive = mode === 'privy';
  const { wireCoin: coin } = market;

  const dexes = useDexLanes();
  const { balances: account, main } = useHlUnifiedMargin(isLive ? wallet : null, dexes ?? []);
  const isLate = useDelayedFlag(dexes === null, DEXES_LATE_AFTER_MS);
  const { data: fees } = useUserFees(wallet, isLive);
  const { data: fee } = useBuilderFee(isLive);

  const approval = useAwaitedApproval();
  const best = useHlBboRef(coin);
  const { place, refuse, isPlacing, resetNonce } = useSpotPlacement(market.index, best, say);
  const [isBboOn, setIsBboOn] = useState(false);
  const [isTransferring, setIsTransferring] = useState(false);
  const transfer = useStableCallback(() => setIsTransferring(true));
  const book = useHlExecBookRef(coin, isBboOn);
  const resolveBboPrice: NonNullable<OrderFormProps['resolveBboPrice']> = useStableCallback(
    (side, option) => bboLevelPrice(book.current, side, option, clock.now()),
  );

  return (
    <View style={styles.column}>
      <SpotOrderForm
        market={market}
        best={best}
        funds={spotFunds(market, {
          account,
          inPerps: main?.withdrawable,
          balances: spot.balances,
          isBalanceError: spot.isError,
          isWhole: dexes !== null,
          isLate,
        })}
        fees={
          fees
            ? spotFeeRates(
                fees.spot,
                { name: market.baseSymbol, index: market.baseToken },
                { name: market.quoteSymbol, index: market.quoteToken },
              )
            : null
        }
        builderTenthsBps={fee ? (checkOrderBuilder(fee.orderBuilder)?.feeTenthsBps ?? 0) : null}
        pickedPrice={pickedPrice}
        resetNonce={resetNonce + foundOrders}
        busy={isPlacing}
        busyReason={approval ?? undefined}
        onSubmit={useStableCallback(place)}
        onRefuse={useStableCallback(refuse)}
        resolveBboPrice={resolveBboPrice}
        subscribeBbo={book.subscribe}
        onBboActive={setIsBboOn}
        onSliderDragging={onSliderDragging}
        onTransfer={spotPerpTransferOffered(account.model) ? transfer : undefined}
      />
      <TransferSheet toSpot open={isTransferring} onClose={() => setIsTransferring(false)} />
    </View>
  );
}

const styles = StyleSheet.create({ column: { flex: 1 } });
