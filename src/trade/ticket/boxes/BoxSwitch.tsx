import { StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface BoxSwitchProps {
  label: string;
  isOn: boolean;
  onPress: () => void;
}

/** Stands beside a box, as high as the box, and changes what it takes. */
export function BoxSwitch({ label, isOn, onPress }: BoxSwitchProps) {
  return (
    <Touchable
      role="switch"
      aria-label={label}
      aria-checked={isOn}
      onPress={onPress}
      style={[styles.switch, isOn && styles.on]}
    >
      <QText size={12} weight="med" color={isOn ? qel.accent : qel.sub}>
        {label}
      </QText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  switch: {
    minWidth: 42,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: qel.input,
  },
  on: { borderColor: qel.accent, backgroundColor: qel.accentBg },
});
