import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { ChoiceSheet, type Choice } from '@/ui/sheets/ChoiceSheet';
import { qel } from '@/ui/tokens';

interface FilterChipProps<Id extends string> {
  title: string;
  /** For a screen reader, where the title alone does not tell. */
  label?: string;
  /** What stands for no choice. */
  any: string;
  choices: readonly Choice<Id>[];
  /** Null: any. */
  current: Id | null;
  onChoose: (id: Id | null) => void;
}

const ANY = '';

/** Narrows a list by one thing. */
export function FilterChip<Id extends string>({
  title,
  label,
  any,
  choices,
  current,
  onChoose,
}: FilterChipProps<Id>) {
  const [isOpen, setIsOpen] = useState(false);
  const chosen = choices.find(({ id }) => id === current);
  const text = chosen?.label ?? title;
  return (
    <>
      <Touchable
        role="button"
        aria-label={label ?? text}
        onPress={() => setIsOpen(true)}
        hitSlop={{ top: 8, bottom: 8 }}
        style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
      >
        <QText size={12} color={chosen ? qel.text : qel.sub} numberOfLines={1}>
          {text}
        </QText>
        <Ionicons name="caret-down" size={9} color={qel.sub} />
      </Touchable>
      <ChoiceSheet<Id | typeof ANY>
        open={isOpen}
        title={label ?? title}
        choices={[{ id: ANY, label: any }, ...choices]}
        current={current ?? ANY}
        onSelect={(id) => onChoose(id === ANY ? null : (id as Id))}
        onClose={() => setIsOpen(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  chip: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 28 },
  pressed: { opacity: 0.6 },
});
