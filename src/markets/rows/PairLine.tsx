import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { fmtPct } from '@/lib/numberFormat';
import { changeColor } from '@/ui/changeColor';
import { Touchable, type TouchableProps } from '@/ui/controls/Touchable';
import { NameLine } from '@/ui/figures/NameLine';
import { DIM_OPACITY } from '@/ui/loading/Dimmed';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { AssetLogo } from '../icons/AssetLogo';
import type { LogoOwner } from '../icons/logoOwner';

interface PairLineProps extends Omit<TouchableProps, 'children' | 'hitSlop' | 'style'> {
  /** Whose logo stands before it. */
  logo: LogoOwner;
  name: string;
  /** The name as drawn, where a part of it stands out. */
  title?: ReactNode;
  /** What it is priced in. */
  quote: string;
  /** The most important first: what finds no room is left out. */
  tags: ReactNode;
  detail: string;
  isDetailOld?: boolean;
  price: string;
  /** In 24 hours, in percent; null when it is not known. */
  change: number | null;
  style?: StyleProp<ViewStyle>;
}

/** A market that is to be chosen: its names, and at the right its price above its change. */
export function PairLine({
  logo,
  name,
  title = name,
  quote,
  tags,
  detail,
  isDetailOld = false,
  price,
  change,
  style,
  ...touch
}: PairLineProps) {
  return (
    <Touchable
      role="button"
      aria-label={`${name}/${quote}`}
      accessibilityHint={`${price}, ${fmtPct(change ?? undefined)}`}
      {...touch}
      style={({ pressed }) => [pairLineStyles.line, style, pressed && styles.pressed]}
    >
      <AssetLogo symbol={logo} size={30} />
      <View style={pairLineStyles.texts}>
        <NameLine name={title}>
          <QText size={11} color={qel.sub}>
            /{quote}
          </QText>
          {tags}
        </NameLine>
        <QText
          size={11}
          color={qel.sub}
          numberOfLines={1}
          style={isDetailOld && { opacity: DIM_OPACITY }}
        >
          {detail}
        </QText>
      </View>
      <View style={pairLineStyles.figures}>
        <QText size={15} weight="med">
          {price}
        </QText>
        <QText size={12} color={changeColor(change)}>
          {fmtPct(change ?? undefined)}
        </QText>
      </View>
    </Touchable>
  );
}

/** Of the line and of the skeleton that stands in its place. */
export const pairLineStyles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingRight: 16 },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  figures: { alignItems: 'flex-end', gap: 2 },
});

const styles = StyleSheet.create({
  pressed: { opacity: 0.7 },
});
