import { StyleSheet, View } from 'react-native';
import { Touchable } from '../controls/Touchable';
import { QText } from '../QText';
import { qel } from '../tokens';

export interface TabRowProps {
  tabs: readonly string[];
  active: number;
  /** Also called for the active tab. */
  onChange: (index: number) => void;
  /** What the active tab says is from before its last read failed. */
  isOld?: boolean;
  size?: number;
  /** Between two tabs. */
  gap?: number;
  /** Left edge and width, whenever a tab is laid out. */
  onItemLayout?: (index: number, x: number, width: number) => void;
}

export const TAB_SLOP = { top: 8, bottom: 8, left: 8, right: 8 };

export function TabRow({
  tabs,
  active,
  onChange,
  isOld = false,
  size = 14,
  gap = 16,
  onItemLayout,
}: TabRowProps) {
  return (
    <View style={[styles.row, { gap }]}>
      {tabs.map((tab, index) => {
        const isActive = index === active;
        return (
          <Touchable
            // Not by its label: with a count in it, a tab would go from under the thumb.
            key={index}
            role="button"
            aria-label={tab}
            aria-selected={isActive}
            onPress={() => onChange(index)}
            hitSlop={TAB_SLOP}
            onLayout={
              onItemLayout &&
              (({ nativeEvent: { layout } }) => onItemLayout(index, layout.x, layout.width))
            }
            style={styles.tab}
          >
            <QText
              size={size}
              weight={isActive ? 'semi' : 'reg'}
              color={isActive && !isOld ? qel.text : qel.sub}
              numberOfLines={1}
            >
              {tab}
            </QText>
            <View style={[styles.bar, isActive && styles.activeBar]} />
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end' },
  tab: { gap: 3 },
  bar: { height: 3, borderRadius: 2 },
  activeBar: { backgroundColor: qel.accent },
});
