import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { useAwaitedApproval } from '@/auth/externalWallet/walletApproval';
import { useRegionRestricted } from '@/auth/profile/regionRestricted';
import { fmtUsdc2 } from '@/funds/earn/figures/earnFormats';
import { useEarnAccount } from '@/funds/earn/figures/useEarnAccount';
import type { ShownMarketFacts } from '@/markets/useShownMarket';
import { clock } from '@/platform/clock';
import type { TicketAvbl } from '@/trade/placing/useTicketAvbl';
import { ScaledPreviewSheet } from '@/trade/scaled/ScaledPreviewSheet';
import { SettingsChips } from '@/trade/settings/SettingsChips';
import type { MarketSettings } from '@/trade/settings/useMarketSettings';
import type { SettingSheetsState } from '@/trade/settings/useSettingSheets';
import type { ReduciblePosition } from '@/trade/ticket/intent';
import type { OrderFormProps } from '@/trade/ticket/orderFormProps';
import { bboLevelPrice } from '@/trade/ticket/price/bboPrice';
import { QelOrderForm } from '@/trade/ticket/QelOrderForm';
import type { Say } from '@/trade/toast/createTerminalToast';
import { useTwapChecking } from '@/trade/twap/useTwapChecking';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { useDelayedFlag } from '@/ui/loading/useDelayedFlag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useStableCallback } from '@/ui/useStableCallback';
import { useHlExecBookRef } from '@/venue/book/useHlExecBookRef';
import { useTicketPlacement } from './useTicketPlacement';

interface TicketColumnProps extends Pick<
  OrderFormProps,
  'pickedPrice' | 'pickedAmount' | 'pickedType' | 'onSliderDragging' | 'onAddFunds'
> {
  market: ShownMarketFacts;
  settings: MarketSettings;
  sheets: Pick<SettingSheetsState, 'openMode' | 'openLeverage'>;
  available: TicketAvbl;
  /** What reduce-only orders reduce. */
  position: ReduciblePosition | null;
  /** Counts orders that were lost and found. Their amount must not invite to place them again. */
  foundOrders: number;
  say: Say;
}

const openEarn = () => void pushGuarded('/qelearn');

/** A hold shorter than this is not worth a word. */
const HOLD_UNTOLD_MS = 400;

/** The order ticket, with the settings that its orders will have. */
export function TicketColumn({
  market: { symbol, coin, szDecimals },
  settings,
  sheets,
  available: { avbl, reserve, stale, notice },
  position,
  foundOrders,
  say,
  ...ticket
}: TicketColumnProps) {
  const { t } = useTranslation('qel');
  const { gate, shown, isKnown, isHeld, isPending } = settings;
  const { place, isPlacing, resetNonce, ladder } = useTicketPlacement(
    gate,
    { coin, position, avbl },
    say,
  );
  const [foundTwaps, setFoundTwaps] = useState(0);
  const isTwapChecking = useTwapChecking(symbol, () => setFoundTwaps((count) => count + 1));
  const isRestricted = useRegionRestricted();
  const { status, walletAddress } = useAuth();
  const { supplied } = useEarnAccount(status === 'authenticated' ? walletAddress : null);
  const isHoldTold = useDelayedFlag(isHeld, HOLD_UNTOLD_MS);
  const approval = useAwaitedApproval();

  const [isBboOn, setIsBboOn] = useState(false);
  const book = useHlExecBookRef(coin, isBboOn);
  const resolveBboPrice: OrderFormProps['resolveBboPrice'] = useStableCallback((side, option) =>
    bboLevelPrice(book.current, side, option, clock.now()),
  );

  return (
    <View style={styles.column}>
      <SettingsChips
        shown={shown}
        isKnown={isKnown}
        onMode={sheets.openMode}
        onLeverage={sheets.openLeverage}
      />
      <QelOrderForm
        {...ticket}
        symbol={symbol}
        coin={coin}
        szDecimals={szDecimals}
        leverage={shown.value}
        isLeverageUnread={!isKnown}
        avbl={avbl}
        reserve={reserve}
        avblStale={stale}
        notice={notice === 'portfolio' ? t('orderForm.portfolioMarginUnsupported') : undefined}
        earnHint={supplied ? t('earn.ticketHint', { amt: fmtUsdc2(supplied) }) : null}
        onEarnHint={openEarn}
        position={position}
        onSubmit={useStableCallback(place)}
        resetNonce={resetNonce + foundOrders + foundTwaps}
        twapChecking={isTwapChecking}
        busy={isPlacing || isHeld}
        busyReason={approval ?? (isHoldTold ? t('terminal.settingsSyncToast') : undefined)}
        onBusyRetry={isHoldTold && !isPending ? gate.retry : undefined}
        resolveBboPrice={resolveBboPrice}
        subscribeBbo={book.subscribe}
        onBboActive={setIsBboOn}
      />
      <ScaledPreviewSheet {...ladder} />
      {isRestricted && (
        <QText size={11} color={qel.down} style={styles.restricted}>
          {t('region.notAvailable')}
        </QText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, gap: 8 },
  // Right under the line that the ticket keeps free.
  restricted: { marginTop: -11, marginBottom: 9 },
});
