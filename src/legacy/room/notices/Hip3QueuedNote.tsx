import { StyleSheet } from 'react-native';
import { Text } from '@/ui/Text';
import { spacing } from '@/ui/tokens';
import { openingTime } from './openingTime';
import type { Hip3Meta } from './useHip3Meta';

/** What becomes of an order that is placed while the market is closed. */
export const Hip3QueuedNote = ({ meta: { session, opensAt } }: { meta: Hip3Meta }) =>
  session === 'closed' ? (
    <Text variant="caption" style={styles.note}>
      Orders queue and fill on open ({openingTime(opensAt)}).
    </Text>
  ) : null;

const styles = StyleSheet.create({
  note: { paddingHorizontal: spacing.gutter, paddingVertical: spacing.xs },
});
