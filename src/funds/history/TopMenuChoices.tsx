import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface TopMenuChoicesProps<Key extends string> {
  /** What is chosen, for a screen reader. */
  label: string;
  options: readonly { key: Key; name: string }[];
  chosen: Key;
  onChoose: (key: Key) => void;
}

/** The inside of a `TopMenu` in which one of several is chosen. */
export function TopMenuChoices<Key extends string>({
  label,
  options,
  chosen,
  onChoose,
}: TopMenuChoicesProps<Key>) {
  return (
    <View role="radiogroup" aria-label={label}>
      {options.map(({ key, name }) => {
        const isChosen = key === chosen;
        return (
          <Touchable
            key={key}
            role="radio"
            aria-label={name}
            aria-checked={isChosen}
            onPress={() => onChoose(key)}
            style={({ pressed }) => [styles.option, pressed && styles.pressed]}
          >
            <QText size={15} weight={isChosen ? 'semi' : 'reg'}>
              {name}
            </QText>
            {isChosen && <Ionicons name="checkmark" size={18} color={qel.accent} />}
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 48,
  },
  pressed: { opacity: 0.6 },
});
