import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colors, spacing, tint, tintOpacity } from '@/ui/tokens';
import { openingTime } from './openingTime';
import type { Hip3Meta } from './useHip3Meta';

const { caution } = colors.margin;

/** Tells that nobody trades in the market now. */
export function Hip3Banner({ meta: { session, opensAt } }: { meta: Hip3Meta }) {
  if (session === 'open') return null;
  const isClosed = session === 'closed';
  return (
    <View style={styles.strip}>
      <Ionicons name={isClosed ? 'lock-closed' : 'warning-outline'} size={14} color={caution} />
      <Text variant="caption" color={caution} style={styles.text}>
        {isClosed
          ? `Market closed · opens ${openingTime(opensAt)}`
          : 'Weekend gap — price can jump on reopen'}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.gutter,
    paddingVertical: spacing.sm,
    backgroundColor: tint(caution, tintOpacity.chip),
  },
  text: { flexShrink: 1 },
});
