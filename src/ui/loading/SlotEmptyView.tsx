import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { DarkButton } from '../controls/DarkButton';
import { QText } from '../QText';
import { qel } from '../tokens';
import { SLOT_DENSE_BELOW, SLOT_PANEL_MAX_H } from './slotSizes';

export interface SlotEmpty {
  icon?: ComponentProps<typeof Ionicons>['name'];
  line: string;
  /** The button needs both. */
  actionLabel?: string;
  onAction?: () => void;
}

interface SlotEmptyViewProps extends SlotEmpty {
  minHeight?: number;
  gutter: number;
}

/** On one line where the slot is low, else a centred panel. */
export function SlotEmptyView({
  icon,
  line,
  actionLabel,
  onAction,
  minHeight,
  gutter,
}: SlotEmptyViewProps) {
  const isCompact = minHeight !== undefined && minHeight < SLOT_DENSE_BELOW;
  const look = isCompact ? compact : panel;
  return (
    <View
      style={[
        look.box,
        isCompact && { paddingHorizontal: gutter },
        minHeight !== undefined && { minHeight: Math.min(minHeight, SLOT_PANEL_MAX_H) },
      ]}
    >
      {icon && (
        <Ionicons
          name={icon}
          size={isCompact ? 14 : 36}
          color={isCompact ? qel.sub : qel.input}
          aria-hidden
        />
      )}
      <QText size={isCompact ? 12 : 13} color={qel.sub} style={look.line}>
        {line}
      </QText>
      {actionLabel && onAction && (
        <DarkButton
          title={actionLabel}
          onPress={onAction}
          height={isCompact ? 28 : 32}
          textSize={isCompact ? 12 : 13}
          hitSlop={8}
          style={[styles.button, look.button]}
        />
      )}
    </View>
  );
}

const compact = StyleSheet.create({
  box: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  line: { flex: 1 },
  button: { minWidth: 64, paddingHorizontal: 12 },
});

const panel = StyleSheet.create({
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 24,
    paddingVertical: 12,
  },
  // In a browser a centred text grows with its longest word.
  line: { maxWidth: '100%', textAlign: 'center' },
  button: { minWidth: 96, paddingHorizontal: 20, marginTop: 8, marginBottom: 2 },
});

const styles = StyleSheet.create({ button: { alignSelf: 'center', borderRadius: 6 } });
