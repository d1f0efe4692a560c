import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { copyText } from '@/platform/clipboard';
import { qel } from '../tokens';
import { Touchable } from './Touchable';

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
  /** Those whose check still shows: each of them starts its time anew. */
  const [copies, setCopies] = useState(0);
  const isCopied = copies > 0;
  useEffect(() => {
    if (copies === 0) return undefined;
    const timer = sureTimeout(() => setCopies(0), COPIED_MS);
    return () => clearSure(timer);
  }, [copies]);

  async function copy() {
    if (await copyText(value)) setCopies((count) => count + 1);
  }

  return (
    <Touchable
      role="button"
      aria-label={label}
      aria-selected={isCopied}
      hitSlop={12}
      onPress={() => void copy()}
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
