import { StyleSheet } from 'react-native';
import { spacing } from '@/ui/tokens';

export const stepStyles = StyleSheet.create({
  centred: { flex: 1, justifyContent: 'center', gap: spacing.lg, padding: spacing.gutter },
  text: { textAlign: 'center' },
});
