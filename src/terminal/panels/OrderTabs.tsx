import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface OrderTabsProps {
  titles: readonly string[];
  active: number;
  onChange: (index: number) => void;
  /** What is listed may have changed since. */
  isStale: boolean;
}

export function OrderTabs({ titles, active, onChange, isStale }: OrderTabsProps) {
  return (
    <View style={styles.row}>
      {titles.map((title, index) => {
        const isActive = index === active;
        return (
          <Touchable
            key={index}
            role="button"
            aria-label={title}
            aria-selected={isActive}
            onPress={() => onChange(index)}
            hitSlop={{ top: 6, bottom: 6 }}
            style={[styles.tab, isActive && styles.active]}
          >
            <QText
              size={12}
              weight={isActive ? 'semi' : 'reg'}
              color={isActive && !isStale ? qel.text : qel.sub}
            >
              {title}
            </QText>
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 4, paddingTop: 12 },
  tab: { height: 28, justifyContent: 'center', paddingHorizontal: 10, borderRadius: 6 },
  active: { backgroundColor: qel.input },
});
