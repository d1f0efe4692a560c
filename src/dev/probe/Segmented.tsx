import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface SegmentedProps<Option extends string> {
  name: string;
  options: readonly Option[];
  value: Option;
  onChange: (option: Option) => void;
}

/** One of a few, all of them in sight. */
export function Segmented<Option extends string>({
  name,
  options,
  value,
  onChange,
}: SegmentedProps<Option>) {
  return (
    <View style={styles.column}>
      <QText size={12} color={qel.sub}>
        {name}
      </QText>
      <View style={styles.row}>
        {options.map((option) => {
          const isSelected = option === value;
          return (
            <Touchable
              key={option}
              role="button"
              aria-selected={isSelected}
              onPress={() => onChange(option)}
              style={[styles.option, isSelected && styles.selected]}
            >
              <QText
                size={12}
                weight={isSelected ? 'semi' : 'reg'}
                color={isSelected ? qel.onAccent : qel.text}
                numberOfLines={1}
                adjustsFontSizeToFit
              >
                {option}
              </QText>
            </Touchable>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 6 },
  row: { flexDirection: 'row', gap: 8 },
  option: {
    flex: 1,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 8,
    backgroundColor: qel.input,
  },
  selected: { backgroundColor: qel.accent },
});
