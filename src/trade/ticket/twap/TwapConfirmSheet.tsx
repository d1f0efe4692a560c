/*
 * Shows a TWAP order for a last look and reports whether the user confirms it. The details come in
 * as one object, or null when there is nothing to confirm, and pass through a hook that yields
 * what to draw and whether the sheet is open. Confirming first stores the wish to skip later
 * reviews, if it was ticked, and then calls back; the caller holds the order and sends it.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtPriceFor } from '@/lib/priceFormat';
import { KitButton } from '@/ui/controls/KitButton';
import { QCheck } from '@/ui/controls/QCheck';
import { Divider } from '@/ui/Divider';
import { FieldRow } from '@/ui/figures/FieldRow';
import { QText } from '@/ui/QText';
import { SheetDragSurface } from '@/ui/sheets/SheetDragSurface';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { useHeldSheetTarget } from '@/ui/sheets/useHeldSheetTarget';
import { qel } from '@/ui/tokens';
import type { OrderSide } from '../intent';
import { durationUnits } from './durationUnits';
import { saveTwapConfirmSkip } from './twapConfirmSkip';
import { formatUsdc2, twapApproxNotional } from './twapSize';
import { formatTwapDuration } from './twapTime';

/**
 * For display alone: the order itself stays with the caller, so a change here changes what is
 * shown and not what is sent.
 */
export interface TwapConfirmDetails {
  side: OrderSide;
  coin: string;
  /** In coins, as it will be signed. */
  size: string;
  /**
   * Whole duration in minutes, split into units only when it is drawn.
   */
  minutes: number;
  reduceOnly: boolean;
  /** 0 when there is none. */
  lastPrice: number;
  /**
   * Decides with the price how many digits are shown.
   */
  szDecimals?: number;
}

interface TwapConfirmSheetProps {
  /** Null while there is nothing to confirm. */
  details: TwapConfirmDetails | null;
  /**
   * Expected to clear the details as well as to send the order, as nothing in here closes the
   * sheet after a confirmation.
   */
  onConfirm: () => void;
  onClose: () => void;
}

export function TwapConfirmSheet({ details, onConfirm, onClose }: TwapConfirmSheetProps) {
  const { t } = useTranslation('qel');
  // Ticking the box changes just this state; closing the sheet without confirming stores nothing.
  const [isLast, setIsLast] = useState(false);
  // The content hangs on target and the confirmation on open, so the order can still be drawn
  // while the sheet is already closing.
  const { target, open, onClosed } = useHeldSheetTarget(details);
  const isLong = target?.side === 'long';

  function confirm() {
    // Without this a second press during the closing would confirm once more.
    if (!open) return; // on its way out
    // The buttons read the stored choice when they mount, so it does not change the ones now on
    // screen.
    if (isLast) saveTwapConfirmSkip();
    onConfirm();
  }

  return (
    <SheetShell open={open} onClose={onClose} onClosed={onClosed}>
      {target && (
        <View style={styles.sheet}>
          <SheetDragSurface style={styles.review}>
            <QText size={17} weight="semi" color={isLong ? qel.up : qel.down}>
              {t(isLong ? 'orderForm.buyLong' : 'orderForm.sellShort')}
            </QText>
            <Review {...target} />
            <Divider />
            <QCheck
              checked={isLast}
              label={t('twapTicket.dontShowAgain')}
              onPress={() => setIsLast(!isLast)}
            />
          </SheetDragSurface>
          <KitButton
            title={t(isLong ? 'twapTicket.confirmBuy' : 'twapTicket.confirmSell')}
            height={44}
            fill={isLong ? qel.up : qel.down}
            color="#FFFFFF"
            weight="semi"
            onPress={confirm}
          />
        </View>
      )}
    </SheetShell>
  );
}

/**
 * The side is left out because the heading and the button already show it by text and colour.
 */
function Review({
  coin,
  size,
  minutes,
  reduceOnly,
  lastPrice,
  szDecimals,
}: Omit<TwapConfirmDetails, 'side'>) {
  const { t } = useTranslation('qel');
  // An estimate from the size and the last price at the tap; what the slices really fill at may
  // differ.
  const value = formatUsdc2(twapApproxNotional(size, lastPrice));
  // An unknown price comes in as 0 and is shown as dashes, not as a price of zero.
  const price = lastPrice > 0 ? `${fmtPriceFor(lastPrice, szDecimals)} USDC` : '--';
  return (
    <>
      <FieldRow name={t('twapTicket.symbol')} value={`${coin}USDC ${t('twapTicket.perpetual')}`} />
      <FieldRow name={t('twapTicket.totalAmountApprox')} value={`${value} USDC`} />
      <FieldRow name={t('twapTicket.totalSize')} value={`${size} ${coin}`} />
      <FieldRow
        name={t('twapTicket.totalTime')}
        value={formatTwapDuration(minutes, durationUnits(t))}
      />
      <FieldRow
        name={t('twapTicket.reduceOnly')}
        value={t(reduceOnly ? 'twapTicket.yes' : 'twapTicket.no')}
      />
      <FieldRow name={t('twapTicket.lastPrice')} value={price} />
    </>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 16 },
  review: { gap: 12 },
});
