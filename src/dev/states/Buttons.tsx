/*
 * Shows the kit's buttons in rows, idle on the left and busy on the right, so that a change of
 * size between the two can be seen at once. The samples have no press handler, except the last
 * button, which runs a timer through useAction and shows the busy and done flags it gets back.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { AccentButton } from '@/ui/controls/AccentButton';
import { ButtonBusyFace } from '@/ui/controls/ButtonBusyFace';
import { DarkButton } from '@/ui/controls/DarkButton';
import { useAction } from '@/ui/controls/useAction';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { Block } from './Block';

/**
 * In milliseconds; the title of the last button says 1.5 s and has to change along with it.
 */
const ACTION_MS = 1500;

/** The faces of the kit's buttons, and one that works. */
export function Buttons() {
  // The promise resolves after the delay and never rejects, so this sample shows the way from idle
  // through busy to done, but no failure.
  const action = useAction(() => new Promise<void>((resolve) => setTimeout(resolve, ACTION_MS)), {
    haptic: true,
  });
  // Spread into both halves of a pair, so that they differ by the busy flag alone.
  const small = { title: 'Retry', height: 32, textSize: 13, style: styles.small };

  // The fifth pair is not one button in two states: its left half puts ButtonBusyFace, without a
  // busy flag, on a coloured view, and its right half is a plain label dimmed to 0.4.
  return (
    <Block id="buttons" title="Buttons — idle (left) and busy (right): same size">
      <View style={styles.pairs}>
        <Pair
          idle={<AccentButton title="Confirm" />}
          busy={<AccentButton title="Confirm" busy />}
        />
        <Pair
          idle={<AccentButton title="Buy / Long" />}
          busy={<AccentButton title="Buy / Long" busy busyTitle="Placing…" />}
        />
        <Pair
          idle={<DarkButton title="Cancel" />}
          busy={<DarkButton title="Cancel" busy busyTitle="Cancelling…" />}
        />
        <Pair idle={<DarkButton {...small} />} busy={<DarkButton {...small} busy />} />
        <Pair
          idle={
            <View style={[styles.side, { backgroundColor: qel.up }]}>
              <ButtonBusyFace
                title="Buy / Long"
                busyTitle="Placing…"
                size={14}
                weight="semi"
                color={qel.text}
              />
            </View>
          }
          busy={
            <View style={[styles.side, styles.off, { backgroundColor: qel.down }]}>
              <QText size={14} weight="semi">
                Sell / Short
              </QText>
            </View>
          }
        />
        <AccentButton
          title={action.done ? 'Done — run again' : 'useAction: run for 1.5 s'}
          busy={action.busy}
          busyTitle="Running…"
          onPress={() => void action.run()}
        />
      </View>
    </Block>
  );
}

/**
 * Both halves have flex 1 and share the row equally, whatever the length of their titles.
 */
const Pair = ({ idle, busy }: { idle: ReactNode; busy: ReactNode }) => (
  <View style={styles.pair}>
    <View style={styles.half}>{idle}</View>
    <View style={styles.half}>{busy}</View>
  </View>
);

const styles = StyleSheet.create({
  pairs: { gap: 10, paddingHorizontal: 16 },
  pair: { flexDirection: 'row', gap: 10 },
  half: { flex: 1 },
  small: { borderRadius: 6 },
  side: { height: 36, borderRadius: 6, alignItems: 'center', justifyContent: 'center' },
  off: { opacity: 0.4 },
});
