import { StyleSheet, View } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';
import { Touchable } from './Touchable';

export interface RadioOption<Id extends string> {
  id: Id;
  label: string;
  disabled?: boolean;
}

interface RadioRowProps<Id extends string> {
  /** What is chosen, for a screen reader. */
  label: string;
  options: readonly RadioOption<Id>[];
  chosen: Id;
  onChange: (id: Id) => void;
}

/** A few choices side by side, one tap each. */
export function RadioRow<Id extends string>({
  label,
  options,
  chosen,
  onChange,
}: RadioRowProps<Id>) {
  return (
    <View role="radiogroup" aria-label={label} style={styles.row}>
      {options.map(({ id, label: name, disabled = false }) => {
        const isChosen = id === chosen;
        return (
          <Touchable
            key={id}
            role="radio"
            aria-label={name}
            aria-checked={isChosen}
            aria-disabled={disabled}
            disabled={disabled}
            onPress={() => onChange(id)}
            hitSlop={{ top: 6, bottom: 6 }}
            style={[styles.option, isChosen && styles.chosen, disabled && styles.disabled]}
          >
            <QText
              size={12}
              weight={isChosen ? 'semi' : 'reg'}
              color={isChosen ? qel.text : qel.hint}
              numberOfLines={1}
            >
              {name}
            </QText>
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', padding: 2, borderRadius: 8, backgroundColor: qel.input },
  option: {
    flex: 1,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 6,
  },
  chosen: { backgroundColor: qel.card },
  disabled: { opacity: 0.4 },
});
