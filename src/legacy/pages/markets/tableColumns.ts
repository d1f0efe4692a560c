import { StyleSheet } from 'react-native';
import { spacing } from '@/ui/tokens';

/** What makes the head and the rows of the table line up. */
export const tableStyles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.gutter,
  },
  asset: { flex: 3 },
  volume: { flex: 2.5 },
  // Kept off the price, which may have six decimals.
  funding: { flex: 1.8, paddingRight: 6 },
  price: { flex: 2 },
});
