import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { qel } from '@/ui/tokens';
import { PairLine } from '../rows/PairLine';
import { StarButton } from '../watchlist/StarButton';
import type { WatchKey } from '../watchlist/watchlist';
import { lineStyles } from './pickerLineStyles';

interface PickerLineProps extends ComponentProps<typeof PairLine> {
  watchKey: WatchKey;
  isCurrent: boolean;
}

/** A market in a picker. A tap takes it; one on its star does not. */
export function PickerLine({ watchKey, isCurrent, ...market }: PickerLineProps) {
  const { name, quote } = market;
  return (
    <View style={[lineStyles.line, isCurrent && styles.current]}>
      <StarButton
        watchKey={watchKey}
        name={`${name}/${quote}`}
        hitSlop={STAR_SLOP}
        style={lineStyles.star}
      />
      <PairLine {...market} aria-selected={isCurrent} style={lineStyles.market} />
    </View>
  );
}

/** Up to the edge of the screen and half-way to the logo. */
const STAR_SLOP = { top: 22, bottom: 22, left: 16, right: 8 };

const styles = StyleSheet.create({ current: { backgroundColor: qel.input } });
