import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { baseCoin } from '@/lib/baseCoin';
import { Text } from '@/ui/Text';
import { colors, fonts, hairlineWidth, lineHeight, qel } from '@/ui/tokens';

interface LogoCircleProps {
  size: number;
  /** For screen readers; without it they pass the circle over. */
  label?: string;
  color?: string;
  hasBorder?: boolean;
  children?: ReactNode;
}

export function LogoCircle({
  size,
  label,
  color = qel.input,
  hasBorder = true,
  children,
}: LogoCircleProps) {
  return (
    <View
      {...(label ? { role: 'img', 'aria-label': label } : { 'aria-hidden': true })}
      style={[
        styles.circle,
        { width: size, height: size, borderRadius: size / 2, backgroundColor: color },
        hasBorder && styles.border,
      ]}
    >
      {children}
    </View>
  );
}

/** Stands for an asset whose picture is not here. */
export function LogoLetter({ symbol, size }: { symbol: string; size: number }) {
  const fontSize = Math.max(11, Math.round(size * 0.42));
  return (
    <Text
      color={colors.text.secondary}
      style={{
        fontFamily: fonts.body.semibold,
        fontSize,
        lineHeight: lineHeight(fontSize, 'body'),
      }}
    >
      {[...baseCoin(symbol)][0]}
    </Text>
  );
}

const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  border: { borderWidth: hairlineWidth, borderColor: colors.border.hairline },
});
