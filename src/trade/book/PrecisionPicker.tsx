import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { BookStep, BookStepChoice } from './bookSteps';
import { PrecisionSheet } from './PrecisionSheet';

interface PrecisionPickerProps {
  steps: readonly BookStepChoice[];
  current: BookStepChoice;
  /** Without a price nobody knows the steps. */
  hasPrice: boolean;
  onSelect: (step: BookStep) => void;
  style?: StyleProp<ViewStyle>;
}

/** The price step of a book, and the way to another one. */
export function PrecisionPicker({
  steps,
  current,
  hasPrice,
  onSelect,
  style,
}: PrecisionPickerProps) {
  const [isChoosing, setIsChoosing] = useState(false);
  return (
    <>
      <Touchable
        role="button"
        aria-label="Order book precision"
        disabled={!hasPrice}
        onPress={() => setIsChoosing(true)}
        hitSlop={8}
        style={({ pressed }) => [styles.button, pressed && styles.pressed, style]}
      >
        <QText size={12}>{hasPrice ? current.label : '—'}</QText>
        <Ionicons name={isChoosing ? 'caret-up' : 'caret-down'} size={10} color={qel.sub} />
      </Touchable>
      <PrecisionSheet
        open={isChoosing}
        steps={steps}
        current={current.step}
        onSelect={onSelect}
        onClose={() => setIsChoosing(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 6,
    height: 26,
    paddingHorizontal: 8,
    borderRadius: 6,
    backgroundColor: qel.input,
  },
  pressed: { opacity: 0.7 },
});
