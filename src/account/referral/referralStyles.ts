import { StyleSheet } from 'react-native';
import { qel } from '@/ui/tokens';

export const referralStyles = StyleSheet.create({
  card: { gap: 12, padding: 16, borderRadius: 12, backgroundColor: qel.card },
});
