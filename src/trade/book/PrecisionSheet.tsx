import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { qel } from '@/ui/tokens';
import type { BookStep, BookStepChoice } from './bookSteps';

interface PrecisionSheetProps {
  open: boolean;
  steps: readonly BookStepChoice[];
  current: BookStep;
  onSelect: (step: BookStep) => void;
  onClose: () => void;
}

export function PrecisionSheet({ open, steps, current, onSelect, onClose }: PrecisionSheetProps) {
  return (
    <SheetShell open={open} onClose={onClose}>
      {steps.map(({ step, label }) => (
        <Touchable
          key={step}
          role="button"
          aria-label={label}
          aria-selected={step === current}
          onPress={() => {
            onSelect(step);
            onClose();
          }}
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
        >
          <QText size={15} weight={step === current ? 'semi' : 'reg'}>
            {label}
          </QText>
          {step === current && <Ionicons name="checkmark" size={18} color={qel.accent} />}
        </Touchable>
      ))}
    </SheetShell>
  );
}

const styles = StyleSheet.create({
  row: {
    height: 46,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  pressed: { opacity: 0.6 },
});
