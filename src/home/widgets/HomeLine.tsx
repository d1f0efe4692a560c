import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import type { LogoOwner } from '@/markets/icons/logoOwner';
import { Touchable, type TouchableProps } from '@/ui/controls/Touchable';
import { NameLine } from '@/ui/figures/NameLine';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { HOME_ROW_H } from './widgetSizes';

interface HomeLineProps extends Pick<
  TouchableProps,
  'onPress' | 'onPressIn' | 'onPressOut' | 'onTouchEnd' | 'onTouchCancel'
> {
  /** What a screen reader calls it. */
  label: string;
  /** Whose logo stands before it. */
  logo: LogoOwner;
  name: string;
  tag: ReactNode;
  price: string;
  priceUsd: string;
  /** The last column. */
  children: ReactNode;
}

/** A market in the lists of Home. */
export function HomeLine({
  label,
  logo,
  name,
  tag,
  price,
  priceUsd,
  children,
  ...touch
}: HomeLineProps) {
  return (
    <Touchable
      role="button"
      aria-label={label}
      accessibilityHint={price}
      {...touch}
      style={({ pressed }) => [homeLineStyles.line, pressed && styles.pressed]}
    >
      <AssetLogo symbol={logo} size={26} />
      <NameLine name={name} size={14} style={styles.names}>
        {tag}
      </NameLine>
      <View style={homeLineStyles.prices}>
        <QText size={14} weight="med" numberOfLines={1}>
          {price}
        </QText>
        <QText size={10} color={qel.sub} numberOfLines={1}>
          {priceUsd}
        </QText>
      </View>
      <View style={homeLineStyles.figure}>{children}</View>
    </Touchable>
  );
}

/** Shared with the skeleton. */
export const homeLineStyles = StyleSheet.create({
  line: {
    height: HOME_ROW_H,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
  },
  prices: { alignItems: 'flex-end' },
  figure: { minWidth: 70, alignItems: 'flex-end' },
});

const styles = StyleSheet.create({
  pressed: { opacity: 0.7 },
  names: { flex: 1 },
});
