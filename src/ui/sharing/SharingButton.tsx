import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '../controls/Touchable';
import { DIM_OPACITY } from '../loading/Dimmed';
import { QText } from '../QText';
import { qel } from '../tokens';

interface SharingButtonProps {
  icon: ReactNode;
  label: string;
  disabled: boolean;
  onPress: () => void;
}

/** One way to pass a picture on. They stand side by side. */
export function SharingButton({ icon, label, disabled, onPress }: SharingButtonProps) {
  return (
    <Touchable
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.button, (disabled || pressed) && styles.dim]}
    >
      <View style={styles.icon}>{icon}</View>
      <QText size={11} color={qel.sub} numberOfLines={1}>
        {label}
      </QText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { flex: 1, alignItems: 'center', gap: 6, paddingVertical: 4 },
  dim: { opacity: DIM_OPACITY },
  icon: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 44,
    height: 44,
    borderRadius: 22,
    backgroundColor: qel.input,
  },
});
