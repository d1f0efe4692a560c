import { use, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { BelowStatusStrip, useTopInset } from '@/ui/frame/useTopInset';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, spacing } from '@/ui/tokens';

/** A full-width line above its children, for as long as there is something to say. */
export function StatusStrip({ text, children }: { text?: string; children: ReactNode }) {
  const top = useTopInset();
  const isBelowAnother = use(BelowStatusStrip);
  return (
    <>
      {text && (
        <View role="status" style={[styles.strip, { paddingTop: top + spacing.xs }]}>
          <Text variant="caption" color={colors.text.secondary} style={styles.text}>
            {text}
          </Text>
        </View>
      )}
      <BelowStatusStrip value={isBelowAnother || !!text}>{children}</BelowStatusStrip>
    </>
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
