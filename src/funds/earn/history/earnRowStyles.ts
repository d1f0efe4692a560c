import { StyleSheet } from 'react-native';
import { qel } from '@/ui/tokens';

/** Of the rows of the activity. */
export const earnRowStyles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 12,
    paddingVertical: 12,
    borderBottomWidth: 1,
    borderBottomColor: qel.line,
  },
  facts: { flex: 1, minWidth: 0, gap: 2 },
  amount: { alignItems: 'flex-end', gap: 2 },
});
