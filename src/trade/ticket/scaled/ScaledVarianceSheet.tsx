import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AccentButton } from '@/ui/controls/AccentButton';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { SheetDragSurface } from '@/ui/sheets/SheetDragSurface';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { qel } from '@/ui/tokens';
import {
  clampScaledVariance,
  SCALED_VARIANCE_MAX_PCT,
  SCALED_VARIANCE_MIN_PCT,
} from './scaledLadder';

interface VarianceProps {
  /** In percent. */
  value: number;
  onConfirm: (pct: number) => void;
}

interface ScaledVarianceSheetProps extends VarianceProps {
  open: boolean;
  onClose: () => void;
}

/** How far random sizes may lie from each other. */
export function ScaledVarianceSheet({ open, onClose, ...variance }: ScaledVarianceSheetProps) {
  return (
    <SheetShell open={open} onClose={onClose}>
      <Stepper {...variance} />
    </SheetShell>
  );
}

function Stepper({ value, onConfirm }: VarianceProps) {
  const { t } = useTranslation('qel');
  const [pct, setPct] = useState(() => clampScaledVariance(value));
  return (
    <View style={styles.sheet}>
      <SheetDragSurface>
        <QText size={17} weight="semi">
          {t('scaledSheet.varianceTitle')}
        </QText>
      </SheetDragSurface>
      <View style={styles.stepper}>
        <Step
          sign="−"
          name={t('scaledSheet.decrease')}
          isOff={pct <= SCALED_VARIANCE_MIN_PCT}
          onPress={() => setPct((now) => clampScaledVariance(now - 1))}
        />
        <QText size={18} weight="med">
          {`${pct}%`}
        </QText>
        <Step
          sign="+"
          name={t('scaledSheet.increase')}
          isOff={pct >= SCALED_VARIANCE_MAX_PCT}
          onPress={() => setPct((now) => clampScaledVariance(now + 1))}
        />
      </View>
      <AccentButton title={t('scaledSheet.confirm')} height={44} onPress={() => onConfirm(pct)} />
    </View>
  );
}

interface StepProps {
  sign: string;
  name: string;
  isOff: boolean;
  onPress: () => void;
}

function Step({ sign, name, isOff, onPress }: StepProps) {
  return (
    <Touchable
      role="button"
      aria-label={name}
      aria-disabled={isOff}
      disabled={isOff}
      onPress={onPress}
      hitSlop={8}
      style={styles.step}
    >
      <QText size={20} color={isOff ? qel.muted : qel.text}>
        {sign}
      </QText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 16 },
  stepper: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderRadius: 8,
    backgroundColor: qel.input,
  },
  step: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
});
