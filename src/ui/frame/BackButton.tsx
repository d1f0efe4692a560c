import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet } from 'react-native';
import { Touchable } from '../controls/Touchable';
import { qel } from '../tokens';

interface BackButtonProps {
  onPress: () => void;
  disabled?: boolean;
}

export function BackButton({ onPress, disabled = false }: BackButtonProps) {
  return (
    <Touchable
      role="button"
      aria-label="Back"
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      hitSlop={8}
      style={[styles.back, disabled && styles.disabled]}
    >
      <Ionicons name="arrow-back" size={22} color={qel.text} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  disabled: { opacity: 0.4 },
  back: {
    width: 32,
    height: 36,
    marginLeft: -6,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
