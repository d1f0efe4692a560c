import { StyleSheet } from 'react-native';
import { qel } from '@/ui/tokens';

/** The place of everything on both crash screens. */
export const crashStyles = StyleSheet.create({
  screen: {
    flex: 1,
    backgroundColor: qel.bg,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 24,
  },
  column: { width: '100%', maxWidth: 320 },
  title: { textAlign: 'center' },
  body: { textAlign: 'center', marginTop: 8 },
  actions: { marginTop: 28, gap: 12 },
});
