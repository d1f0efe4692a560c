/*
 * Shows the current choice as a small button and opens a sheet with the full list. Only whether
 * the sheet is open is kept here; the choice itself belongs to the caller, who must pass the new
 * `current` back after `onSelect`.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { ChoiceSheet, type Choice } from '@/ui/sheets/ChoiceSheet';
import { qel } from '@/ui/tokens';

interface ChoiceChipProps<Id extends string> {
  /** Of the card: several of them offer the same choices. */
  title: string;
  choices: readonly Choice<Id>[];
  /**
   * Must be the id of one of `choices`, since the chip's text is looked up there.
   */
  current: Id;
  onSelect: (id: Id) => void;
}

/** Names what is chosen, and opens the others. */
export function ChoiceChip<Id extends string>({ title, ...choice }: ChoiceChipProps<Id>) {
  const [isOpen, setIsOpen] = useState(false);
  const text = choice.choices.find(({ id }) => id === choice.current)?.label;
  return (
    <>
      <Touchable
        role="button"
        aria-label={`${title}: ${text}`}
        hitSlop={{ top: 9, bottom: 9 }}
        onPress={() => setIsOpen(true)}
        style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
      >
        <QText size={12}>{text}</QText>
        <Ionicons name="caret-down" size={9} color={qel.sub} />
      </Touchable>
      <ChoiceSheet open={isOpen} title={title} onClose={() => setIsOpen(false)} {...choice} />
    </>
  );
}

/**
 * The chip is 26 high, and the `hitSlop` of 9 above and below brings the touch area to 44.
 */
const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: 26,
    paddingHorizontal: 10,
    borderRadius: 6,
    backgroundColor: qel.input,
  },
  pressed: { opacity: 0.7 },
});
