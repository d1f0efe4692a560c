import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, spacing } from '@/ui/tokens';

/** A full-width line above every screen, and so below the phone's own status bar. */
export function StatusStrip({ text }: { text: string }) {
  const { top } = useSafeAreaInsets();
  return (
    <View role="status" style={[styles.strip, { paddingTop: top + spacing.xs }]}>
      <Text variant="caption" color={colors.text.secondary} style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    backgroundColor: colors.bg.overlay,
    borderBottomWidth: hairlineWidth,
    borderBottomColor: colors.border.hairline,
    paddingBottom: spacing.xs,
    paddingHorizontal: spacing.gutter,
  },
  text: { textAlign: 'center' },
});
