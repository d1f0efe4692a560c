import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { marketName } from '@/lib/marketName';
import { AccentButton } from '@/ui/controls/AccentButton';
import { QelSlider, SLIDER_EDGE_INSET } from '@/ui/controls/QelSlider';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { SheetStatusLine } from '@/ui/sheets/SheetStatusLine';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { leverageAtPercent, leverageMarks, steppedLeverage } from './leverageChoice';
import { WalletMarginNote } from './WalletMarginNote';

export interface LeverageSheetProps {
  open: boolean;
  /** Named beside the title: a position's sheet may cover the ticket of another market. */
  symbol: string;
  /** What is in force, and where the choice starts. */
  leverage: number;
  /** Absent while it is not known: nothing can be chosen then. */
  maxLeverage?: number;
  /** The maximum could not be read. */
  capFailed?: { onRetry: () => void; retrying: boolean };
  onClose: () => void;
  onConfirm: (leverage: number) => void;
}

export function LeverageSheet({ open, onClose, ...choice }: LeverageSheetProps) {
  return (
    <SheetShell open={open} onClose={onClose}>
      {/* A change of what is in force, also while the sheet is open, begins the choice anew. */}
      <LeverageChoice
        key={choice.leverage}
        {...choice}
        // What is in force already would be refused beside a resting order.
        onConfirm={(chosen) => (chosen === choice.leverage ? onClose() : choice.onConfirm(chosen))}
      />
    </SheetShell>
  );
}

function LeverageChoice({
  symbol,
  leverage,
  maxLeverage,
  capFailed,
  onConfirm,
}: Omit<LeverageSheetProps, 'open' | 'onClose'>) {
  const { t } = useTranslation('qel');
  const [chosen, setChosen] = useState(leverage);
  const isKnown = maxLeverage !== undefined;
  const isBroken = !isKnown && capFailed !== undefined;
  const step = (by: 1 | -1) => isKnown && setChosen(steppedLeverage(chosen, by, maxLeverage));

  return (
    <View style={styles.sheet}>
      <View style={styles.title}>
        <QText size={17} weight="semi">
          {t('sheets.adjustLeverage')}
        </QText>
        <QText size={13} color={qel.sub} numberOfLines={1}>
          {marketName(symbol)}
        </QText>
      </View>
      <View style={styles.stepper}>
        <StepButton sign="−" disabled={!isKnown} onPress={() => step(-1)} />
        <QText size={18} weight="semi">
          {chosen}x
        </QText>
        <StepButton sign="+" disabled={!isKnown} onPress={() => step(1)} />
      </View>
      <View>
        <View style={[styles.slider, !isKnown && styles.inert]} aria-hidden={!isKnown}>
          <QelSlider
            label={t('terminal.leverage')}
            valueText={isKnown ? `${chosen}x` : undefined}
            value={isKnown ? (chosen / maxLeverage) * 100 : 0}
            onChange={(percent) => isKnown && setChosen(leverageAtPercent(percent, maxLeverage))}
          />
        </View>
        <View style={[styles.underSlider, isKnown && styles.marks]}>
          {isKnown ? (
            leverageMarks(maxLeverage).map((mark, index) => (
              <QText key={index} size={11} color={qel.sub} style={styles.mark}>
                {mark}X
              </QText>
            ))
          ) : (
            <SheetStatusLine
              kind={!isBroken ? 'idle' : capFailed.retrying ? 'checking' : 'reload'}
              onReload={capFailed?.onRetry}
              style={styles.status}
            />
          )}
        </View>
      </View>
      <WalletMarginNote symbol={symbol} />
      <AccentButton
        title={t('sheets.confirm')}
        height={44}
        busy={!isKnown && !isBroken}
        busyTitle=""
        disabled={isBroken}
        onPress={() => isKnown && onConfirm(chosen)}
      />
    </View>
  );
}

interface StepButtonProps {
  sign: '−' | '+';
  disabled: boolean;
  onPress: () => void;
}

function StepButton({ sign, disabled, onPress }: StepButtonProps) {
  return (
    <Touchable
      role="button"
      aria-label={sign}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.step, pressed && styles.pressed]}
    >
      <QText size={22} color={disabled ? qel.muted : qel.sub}>
        {sign}
      </QText>
    </Touchable>
  );
}

const MARKS_HEIGHT = 4 + textLineHeight(11);
/** Of the widest. Each stands with its middle under its notch. */
const MARK_WIDTH = 32;

const styles = StyleSheet.create({
  sheet: { gap: 18 },
  title: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  stepper: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 48,
    borderRadius: 8,
    backgroundColor: qel.input,
  },
  step: { width: 56, height: 48, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  slider: { marginHorizontal: SLIDER_EDGE_INSET },
  inert: { opacity: 0.4, pointerEvents: 'none' },
  underSlider: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'flex-end',
    height: MARKS_HEIGHT,
  },
  marks: { marginHorizontal: SLIDER_EDGE_INSET - MARK_WIDTH / 2 },
  mark: { width: MARK_WIDTH, textAlign: 'center' },
  status: { flex: 1, height: MARKS_HEIGHT },
});
