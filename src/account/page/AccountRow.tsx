import Ionicons from '@expo/vector-icons/Ionicons';
import { Children, type ComponentProps, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

/** Rows with a rule between them; nothing without a row. */
export function RowCard({ children }: { children: ReactNode }) {
  const rows = Children.toArray(children);
  if (rows.length === 0) return null;
  return (
    <View style={styles.card}>
      {rows.map((row, index) => (
        <View key={index} style={index > 0 && styles.ruled}>
          {row}
        </View>
      ))}
    </View>
  );
}

interface AccountRowProps {
  icon: ComponentProps<typeof Ionicons>['name'];
  label: string;
  value?: string;
  valueColor?: string;
  /** Opens a page outside the app. */
  isLink?: boolean;
  onPress: () => void;
}

export function AccountRow({
  icon,
  label,
  value,
  valueColor = qel.sub,
  isLink = false,
  onPress,
}: AccountRowProps) {
  return (
    <Touchable
      role={isLink ? 'link' : 'button'}
      aria-label={value === undefined ? label : `${label}, ${value}`}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Ionicons name={icon} size={18} color={qel.sub} style={styles.icon} />
      <QText size={15} style={styles.label}>
        {label}
      </QText>
      {value !== undefined && (
        <QText size={14} color={valueColor} numberOfLines={1} style={styles.value}>
          {value}
        </QText>
      )}
      <Ionicons name={isLink ? 'open-outline' : 'chevron-forward'} size={16} color={qel.muted} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 12, backgroundColor: qel.card, overflow: 'hidden' },
  ruled: { borderTopWidth: 1, borderTopColor: qel.line },
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 6,
    paddingHorizontal: 14,
  },
  pressed: { backgroundColor: qel.input },
  icon: { width: 22, textAlign: 'center' },
  label: { flex: 1 },
  value: { maxWidth: '50%', textAlign: 'right' },
});
