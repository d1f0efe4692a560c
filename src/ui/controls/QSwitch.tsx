import { StyleSheet, View } from 'react-native';
import { qel } from '../tokens';
import { Touchable } from './Touchable';

export interface QSwitchProps {
  value: boolean;
  onValueChange: (value: boolean) => void;
  accessibilityLabel: string;
  disabled?: boolean;
}

/** Shows its `value` until the caller changes it. */
export function QSwitch({
  value,
  onValueChange,
  accessibilityLabel,
  disabled = false,
}: QSwitchProps) {
  return (
    <Touchable
      role="switch"
      aria-label={accessibilityLabel}
      aria-checked={value}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={() => onValueChange(!value)}
      hitSlop={6}
      style={[styles.track, value && styles.trackOn, disabled && styles.disabled]}
    >
      <View style={[styles.knob, value && styles.knobOn]} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  track: { width: 40, height: 22, borderRadius: 11, padding: 2, backgroundColor: qel.input },
  trackOn: { backgroundColor: qel.accent, alignItems: 'flex-end' },
  disabled: { opacity: 0.4 },
  knob: { width: 18, height: 18, borderRadius: 9, backgroundColor: qel.text },
  knobOn: { backgroundColor: qel.onAccent },
});
