import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { attempt } from '@/core/attempt';
import {
  depositCashDisplay,
  depositCashPreset,
  depositCashReduce,
  formatDepositCashUsd,
} from '@/funds/deposit/cash/depositCashAmount';
import { useDepositRail } from '@/funds/rail/useDepositRail';
import {
  withdrawAmountFontSize,
  withdrawAmountLineHeight,
} from '@/funds/withdraw/entry/amount/withdrawAmount';
import { haptics } from '@/platform/haptics';
import { AlertText } from '@/ui/AlertText';
import { AccentButton } from '@/ui/controls/AccentButton';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { SheetDragSurface } from '@/ui/sheets/SheetDragSurface';
import { SheetGrabber } from '@/ui/sheets/SheetGrabber';
import { qel } from '@/ui/tokens';
import type { PaymentMethod } from '../orders/onrampCalls';
import { CashKeypad } from './CashKeypad';
import {
  DEPOSIT_CASH_PRESETS,
  DEPOSIT_CASH_PROVIDER,
  depositCashCtaState,
  depositCashPanelHeight,
  type depositCashNotice,
} from './depositCash';

const UNIT_NOTE_ROW_HEIGHT = 48;
const LEAST_BOTTOM = 14;

interface DepositCashAmountBodyProps {
  method: PaymentMethod;
  /** The checkout is on its way. */
  busy: boolean;
  notice: ReturnType<typeof depositCashNotice>;
  onDeposit: (amount: string, method: PaymentMethod) => void;
}

export function DepositCashAmountBody({
  method,
  busy,
  notice,
  onDeposit,
}: DepositCashAmountBodyProps) {
  const { t } = useTranslation('qel');
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const { minDepositUsd } = useDepositRail();
  const [text, setText] = useState('');
  const cta = depositCashCtaState(text, minDepositUsd, busy);

  /** Two quick keys count both: each goes by the text that the one before has left. */
  function edit(next: (before: string) => string) {
    attempt(haptics.select);
    setText(next);
  }

  return (
    <SheetDragSurface
      style={{
        height: depositCashPanelHeight(height, top),
        paddingBottom: Math.max(bottom, LEAST_BOTTOM),
        paddingHorizontal: 16,
      }}
    >
      <View style={styles.head}>
        <SheetGrabber />
        <QText size={17} weight="semi" role="heading">
          {t('deposit.cashTitle')}
        </QText>
        <Hero text={text} />
        <View style={styles.problem}>
          {cta.kind === 'belowMinimum' && (
            <AlertText size={12}>
              {t('deposit.cashBelowMinimum', { min: formatDepositCashUsd(cta.min) })}
            </AlertText>
          )}
        </View>
      </View>
      <View style={styles.presets}>
        {DEPOSIT_CASH_PRESETS.map((preset) => {
          const amount = formatDepositCashUsd(preset);
          return (
            <Touchable
              key={preset}
              role="button"
              aria-label={t('deposit.presetA11y', { amount })}
              aria-disabled={busy}
              disabled={busy}
              onPress={() => edit((before) => depositCashPreset(before, preset))}
              style={({ pressed }) => [styles.preset, (pressed || busy) && styles.dimmed]}
            >
              <QText weight="med">{amount}</QText>
            </Touchable>
          );
        })}
      </View>
      <CashKeypad
        disabled={busy}
        onKey={(key) => edit((before) => depositCashReduce(before, key))}
      />
      <View style={styles.note}>
        <QText size={11} color={qel.sub} style={styles.centred}>
          {t('deposit.amountUnitNote', { provider: DEPOSIT_CASH_PROVIDER })}
        </QText>
      </View>
      {notice && (
        <AlertText
          size={13}
          color={notice.tone === 'down' ? qel.down : qel.sub}
          style={[styles.centred, styles.notice]}
        >
          {t(notice.key)}
        </AlertText>
      )}
      <AccentButton
        title={
          cta.kind === 'ready'
            ? t('deposit.depositAmountCta', { amount: formatDepositCashUsd(cta.amount) })
            : t('deposit.enterAmount')
        }
        height={48}
        textSize={16}
        disabled={cta.kind === 'empty' || cta.kind === 'belowMinimum'}
        busy={busy}
        busyTitle={t('deposit.openingCheckout')}
        onPress={() => {
          if (cta.kind === 'ready') onDeposit(cta.amount, method);
        }}
      />
    </SheetDragSurface>
  );
}

/** The amount. The longer it is, the smaller it is written. */
function Hero({ text }: { text: string }) {
  const size = withdrawAmountFontSize(text.length);
  return (
    <View style={styles.hero}>
      <QText
        size={size}
        weight="semi"
        color={text ? qel.text : qel.muted}
        aria-live="polite"
        numberOfLines={1}
        adjustsFontSizeToFit
        style={{ lineHeight: withdrawAmountLineHeight(size) }}
      >
        {depositCashDisplay(text)}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flex: 1, alignItems: 'center' },
  hero: { flex: 1, justifyContent: 'center', maxWidth: '100%' },
  // Always there, so that nothing moves when it is filled.
  problem: { height: 18 },
  presets: { flexDirection: 'row', gap: 8, paddingVertical: 8 },
  preset: {
    flex: 1,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: qel.input,
  },
  note: { minHeight: UNIT_NOTE_ROW_HEIGHT, justifyContent: 'center' },
  notice: { paddingBottom: 10 },
  centred: { textAlign: 'center' },
  dimmed: { opacity: 0.5 },
});
