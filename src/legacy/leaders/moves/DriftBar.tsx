import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colors, radii, spacing, tint, tintOpacity } from '@/ui/tokens';
import { driftScale } from './lateness';

interface DriftBarProps {
  tone: string;
  driftPct?: number;
  label?: string;
  /** A sentence. */
  children: ReactNode;
}

/** Tells that whoever enters a trade now comes late, and how late. */
export function DriftBar({ tone, driftPct = 0, label, children }: DriftBarProps) {
  return (
    <View style={[styles.bar, { backgroundColor: tint(tone, tintOpacity.chip) }]}>
      <Text variant="label" aria-label={label}>
        {children}
      </Text>
      <View style={styles.track}>
        <View
          style={[
            styles.fill,
            { width: `${Math.round(driftScale(driftPct) * 100)}%`, backgroundColor: tone },
          ]}
        />
      </View>
    </View>
  );
}

/** Entering late can also be cheaper. */
export const driftTone = (isBetter: boolean): string =>
  isBetter ? colors.pnl.profit : colors.margin.caution;

const styles = StyleSheet.create({
  bar: { gap: spacing.sm, padding: spacing.sm, borderRadius: radii.button },
  track: {
    height: 3,
    overflow: 'hidden',
    borderRadius: radii.pill,
    backgroundColor: colors.border.hairline,
  },
  fill: { height: 3, borderRadius: radii.pill },
});
