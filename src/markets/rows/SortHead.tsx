import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { MarketSort } from './sortAssets';

interface SortHeadProps {
  title: string;
  /** Stands before the title, and never lights up. */
  prefix?: string;
  /** The way in which the list runs by this column; null for another column. */
  dir: MarketSort['dir'] | null;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** The head of a column by which a list can be sorted. */
export function SortHead({ title, prefix = '', dir, onPress, style }: SortHeadProps) {
  return (
    <Touchable
      role="button"
      aria-label={prefix + title}
      aria-selected={dir !== null}
      onPress={onPress}
      hitSlop={{ top: 10, bottom: 8 }}
      style={[styles.head, style]}
    >
      <QText size={11} color={qel.sub} numberOfLines={1} style={styles.text}>
        {prefix}
        <QText size={11} color={dir ? qel.text : qel.sub}>
          {title}
        </QText>
      </QText>
      <SortGlyph dir={dir} />
    </Touchable>
  );
}

export function SortGlyph({ dir }: Pick<SortHeadProps, 'dir'>) {
  const caret = (name: 'caret-up' | 'caret-down', isOn: boolean) => (
    <Ionicons name={name} size={7} color={isOn ? qel.accent : qel.muted} style={styles.caret} />
  );
  return (
    <View aria-hidden>
      {caret('caret-up', dir === 'asc')}
      {caret('caret-down', dir === 'desc')}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  text: { flexShrink: 1 },
  caret: { height: 6, lineHeight: 6 },
});
