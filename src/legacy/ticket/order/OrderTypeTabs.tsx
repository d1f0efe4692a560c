import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import type { TicketEntries } from './ticketEntries';

interface OrderTypeTabsProps extends Pick<TicketEntries, 'type' | 'isPostOnly'> {
  /** Paper trades know no orders that rest. */
  canPostOnly: boolean;
  onChange: (change: Partial<TicketEntries>) => void;
}

const TYPES = [
  ['market', 'Market'],
  ['limit', 'Limit'],
] as const;

export function OrderTypeTabs({ type, isPostOnly, canPostOnly, onChange }: OrderTypeTabsProps) {
  return (
    <View style={styles.row}>
      {TYPES.map(([id, label]) => (
        <Touchable
          key={id}
          role="button"
          aria-selected={id === type}
          hitSlop={8}
          onPress={() => onChange({ type: id })}
          style={[styles.tab, id === type && styles.current]}
        >
          <Text variant="label" color={id === type ? colors.text.primary : undefined}>
            {label}
          </Text>
        </Touchable>
      ))}
      {canPostOnly && type === 'limit' && (
        <Touchable
          role="checkbox"
          aria-checked={isPostOnly}
          aria-label="Post only"
          hitSlop={10}
          onPress={() => onChange({ isPostOnly: !isPostOnly })}
          style={styles.postOnly}
        >
          <Ionicons
            name={isPostOnly ? 'checkbox' : 'square-outline'}
            size={16}
            color={isPostOnly ? colors.accent.paper : colors.text.muted}
          />
          <Text variant="caption" color={isPostOnly ? colors.accent.paper : undefined}>
            Post only
          </Text>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  tab: { paddingVertical: spacing.xs, borderBottomWidth: 2, borderBottomColor: 'transparent' },
  current: { borderBottomColor: colors.accent.paper },
  postOnly: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs, marginLeft: 'auto' },
});
