import Ionicons from '@expo/vector-icons/Ionicons';
import type { StyleProp, ViewStyle } from 'react-native';
import { qel } from '../tokens';
import { Touchable } from './Touchable';
import { useCopy } from './useCopy';

/** How long the check stands in place of the copy icon. */
export const COPIED_MS = 1600;

interface CopyIconButtonProps {
  value: string;
  /** For a screen reader. */
  label: string;
  size?: number;
  color?: string;
  style?: StyleProp<ViewStyle>;
}

export function CopyIconButton({
  value,
  label,
  size = 16,
  color = qel.sub,
  style,
}: CopyIconButtonProps) {
  const { isCopied, copy } = useCopy(COPIED_MS);
  return (
    <Touchable
      role="button"
      aria-label={label}
      aria-selected={isCopied}
      hitSlop={12}
      onPress={() => void copy(value)}
      style={style}
    >
      <Ionicons
        name={isCopied ? 'checkmark' : 'copy-outline'}
        size={size}
        color={isCopied ? qel.up : color}
      />
    </Touchable>
  );
}
