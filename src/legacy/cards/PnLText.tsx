import { StyleSheet } from 'react-native';
import { fmtSignedUsd, isPositive, shownChange } from '@/lib/numberFormat';
import { Text } from '@/ui/Text';
import { colors, fontSize, lineHeight } from '@/ui/tokens';

interface PnLTextProps {
  value: number | string | null | undefined;
  size?: 'body' | 'heading';
}

export function PnLText({ value, size = 'body' }: PnLTextProps) {
  const isHeading = size === 'heading';
  // A trace of a loss would read as minus nothing.
  const shown = typeof value === 'number' ? shownChange(value) : value;
  return (
    <Text
      variant={isHeading ? 'monoStrong' : 'mono'}
      color={pnlColor(shown)}
      style={isHeading && styles.heading}
    >
      {fmtSignedUsd(shown)}
    </Text>
  );
}

/** Nothing won and nothing lost counts as won. What is not known is neither. */
export function pnlColor(value: PnLTextProps['value']): string {
  if (value === undefined || value === null) return colors.text.muted;
  return isPositive(value) ? colors.pnl.profit : colors.pnl.loss;
}

const styles = StyleSheet.create({
  heading: { fontSize: fontSize.section, lineHeight: lineHeight(fontSize.section, 'numeral') },
});
