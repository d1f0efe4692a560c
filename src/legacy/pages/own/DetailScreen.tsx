import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { DevBadge } from '@/ui/DevBadge';
import { ScreenScroll } from '@/ui/frame/ScreenScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';

interface DetailScreenProps {
  title: string;
  /** The one figure that the screen is about. */
  hero: { caption: string; figure: string; color: string; line: string };
  isSample: boolean;
  children: ReactNode;
}

/** The frame of what belongs to the portfolio. */
export function DetailScreen({ title, hero, isSample, children }: DetailScreenProps) {
  const goBack = useGoBack('/portfolio');
  return (
    <ScreenScroll>
      <View style={styles.bar}>
        <Touchable role="button" aria-label="Back" hitSlop={8} onPress={goBack}>
          <Ionicons name="chevron-back" size={24} color={colors.text.primary} />
        </Touchable>
        <Text variant="heading" role="heading">
          {title}
        </Text>
      </View>
      <View style={styles.hero}>
        <Text variant="caption">{hero.caption}</Text>
        <Text variant="equity" numberOfLines={1} adjustsFontSizeToFit color={hero.color}>
          {hero.figure}
        </Text>
        <Text variant="label" color={colors.text.muted} style={styles.centered}>
          {hero.line}
        </Text>
      </View>
      {children}
      {isSample && <DevBadge />}
    </ScreenScroll>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 36 },
  hero: { alignItems: 'center', gap: spacing.xs, paddingVertical: spacing.lg },
  centered: { textAlign: 'center' },
});
