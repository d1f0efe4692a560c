import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import type { usePressAhead } from '@/ui/controls/usePressAhead';
import { DIM_OPACITY } from '@/ui/loading/Dimmed';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { AssetLogo } from '../icons/AssetLogo';
import { StarButton } from '../watchlist/StarButton';
import type { WatchKey } from '../watchlist/watchlist';
import { lineStyles } from './pickerLineStyles';

interface PickerLineProps {
  watchKey: WatchKey;
  logo: string;
  name: string;
  /** What it is priced in. */
  quote: string;
  tags: ReactNode;
  detail: string;
  isDetailOld?: boolean;
  price: string;
  change: string;
  changeColor: string;
  isCurrent: boolean;
  onPress: () => void;
  touch?: ReturnType<typeof usePressAhead>;
}

/** A market in a picker. A tap takes it; one on its star does not. */
export function PickerLine({
  watchKey,
  logo,
  name,
  quote,
  tags,
  detail,
  isDetailOld = false,
  price,
  change,
  changeColor,
  isCurrent,
  onPress,
  touch,
}: PickerLineProps) {
  const pair = `${name}/${quote}`;
  return (
    <View style={[lineStyles.line, isCurrent && styles.current]}>
      <StarButton watchKey={watchKey} name={pair} hitSlop={STAR_SLOP} style={lineStyles.star} />
      <Touchable
        role="button"
        aria-label={pair}
        aria-selected={isCurrent}
        onPress={onPress}
        {...touch}
        style={({ pressed }) => [lineStyles.market, pressed && styles.pressed]}
      >
        <AssetLogo symbol={logo} size={30} />
        <View style={lineStyles.texts}>
          <View style={styles.names}>
            <QText size={15} weight="semi" numberOfLines={1} style={styles.name}>
              {name}
            </QText>
            <QText size={11} color={qel.sub}>
              /{quote}
            </QText>
            {tags}
          </View>
          <QText
            size={11}
            color={qel.sub}
            numberOfLines={1}
            style={isDetailOld && { opacity: DIM_OPACITY }}
          >
            {detail}
          </QText>
        </View>
        <View style={lineStyles.figures}>
          <QText size={15} weight="med">
            {price}
          </QText>
          <QText size={12} color={changeColor}>
            {change}
          </QText>
        </View>
      </Touchable>
    </View>
  );
}

/** Up to the edge of the screen and half-way to the logo. */
const STAR_SLOP = { top: 22, bottom: 22, left: 16, right: 8 };

const styles = StyleSheet.create({
  current: { backgroundColor: qel.input },
  pressed: { opacity: 0.7 },
  names: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { flexShrink: 1 },
});
