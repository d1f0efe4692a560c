/*
 * Draws the choices of a set and leaves the choice itself to the caller. A `Radio` keeps no state:
 * a press calls `onChoose`, and the ring fills once the caller passes `chosen` back as true.
 * `RadioSet` gives the group its role and label and wraps its children onto further rows. It does
 * not check how many of them are chosen, so that rule rests with the caller.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface RadioProps {
  /**
   * Also the label for a screen reader, so it must be meaningful even when `glyph` is drawn
   * instead.
   */
  name: string;
  chosen: boolean;
  onChoose: () => void;
  /** Drawn in place of the name. */
  glyph?: ReactNode;
  /** Of its name. */
  size?: number;
}

/** One choice of a set. */
export function Radio({ name, chosen, onChoose, glyph, size = 14 }: RadioProps) {
  return (
    <Touchable
      role="radio"
      aria-label={name}
      aria-checked={chosen}
      onPress={onChoose}
      hitSlop={6}
      style={styles.radio}
    >
      <View style={[styles.ring, chosen && styles.chosen]}>
        {chosen && <View style={styles.dot} />}
      </View>
      {glyph || (
        <QText size={size} weight="med" color={chosen ? qel.text : qel.sub}>
          {name}
        </QText>
      )}
    </Touchable>
  );
}

/** Choices side by side. */
export function RadioSet({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View role="radiogroup" aria-label={label} style={styles.set}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  set: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 12, columnGap: 16 },
  radio: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  ring: {
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    borderWidth: 1.5,
    borderColor: qel.sub,
  },
  chosen: { borderColor: qel.text, backgroundColor: qel.text },
  dot: { width: 7, height: 7, borderRadius: 4, backgroundColor: qel.card },
});
