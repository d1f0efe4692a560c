import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import { Touchable, type TouchableProps } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { HOME_ROW_H } from './widgetSizes';

interface HomeLineProps extends Pick<
  TouchableProps,
  'onPress' | 'onPressIn' | 'onPressOut' | 'onTouchEnd' | 'onTouchCancel'
> {
  /** What a screen reader calls it. */
  label: string;
  symbol: string;
  fallbackSymbol?: string;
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
  symbol,
  fallbackSymbol,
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
      {...touch}
      style={({ pressed }) => [homeLineStyles.line, pressed && styles.pressed]}
    >
      <AssetLogo symbol={symbol} fallbackSymbol={fallbackSymbol} size={26} />
      <View style={styles.names}>
        <QText size={14} weight="semi" numberOfLines={1} style={styles.name}>
          {name}
        </QText>
        {tag}
      </View>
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
  // What finds no room beside the name wraps out of sight.
  names: {
    flex: 1,
    height: textLineHeight(14),
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'flex-start',
    columnGap: 5,
    rowGap: 8,
    overflow: 'hidden',
  },
  name: { flexShrink: 1 },
});
