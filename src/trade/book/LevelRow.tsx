import { memo, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { fmtUsdcAmt } from '@/lib/priceFormat';
import { clock } from '@/platform/clock';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

const LEVEL_ROW_H = 21;
/** Nobody can stop a thumb that is on its way: it was sent to the price that stood there before. */
const ON_ITS_WAY_MS = 200;

interface LevelRowProps {
  price: number;
  size: number;
  depthPct: number;
  side: 'ask' | 'bid';
  decimals: number;
  onPick?: (price: string) => void;
}

/** Most levels of a book stay as they are when it changes: those are not drawn again. */
export const LevelRow = memo(function LevelRow({
  price,
  size,
  depthPct,
  side,
  decimals,
  onPick,
}: LevelRowProps) {
  const text = price.toFixed(decimals);
  const look = looks[side];
  const textSentTo = useTextSentTo(text);
  const touched = useRef<string>(undefined);
  const row = (
    <>
      <View style={[styles.depth, look.depth, { width: `${depthPct}%` }]} />
      <QText size={11} color={look.color} numberOfLines={1}>
        {text}
      </QText>
      <QText size={11} numberOfLines={1}>
        {fmtUsdcAmt(price * size)}
      </QText>
    </>
  );
  if (!onPick) return <View style={styles.row}>{row}</View>;
  return (
    <Touchable
      role="button"
      aria-label={text}
      // The book may move before the finger lets go.
      onPressIn={() => {
        touched.current = textSentTo();
      }}
      onPress={() => {
        onPick(touched.current ?? text);
        touched.current = undefined;
      }}
      hitSlop={{ top: 1, bottom: 1 }}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {row}
    </Touchable>
  );
});

interface SaidText {
  text: string;
  since: number;
}

/** Answers what stood there when a thumb set out that comes down now. */
function useTextSentTo(text: string): () => string {
  // In a busy market the best prices change several times on the thumb's way.
  const said = useRef<readonly SaidText[]>([{ text, since: -Infinity }]);
  useLayoutEffect(() => {
    const stillAsked = said.current.slice(said.current.indexOf(sentTo(said.current)));
    said.current = [...stillAsked, { text, since: clock.monotonic() }];
  }, [text]);
  return () => sentTo(said.current).text;
}

const sentTo = (said: readonly SaidText[]): SaidText =>
  said.findLast(({ since }) => since <= clock.monotonic() - ON_ITS_WAY_MS)!;

/** Keeps the place of a level that the book does not have. */
export const EmptyLevelRow = () => <View style={styles.row} />;

const styles = StyleSheet.create({
  row: {
    height: LEVEL_ROW_H,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  pressed: { opacity: 0.6 },
  depth: { position: 'absolute', top: 0, bottom: 0, right: 0 },
  ask: { backgroundColor: qel.downBg },
  bid: { backgroundColor: qel.upBg },
});

const looks = {
  ask: { color: qel.down, depth: styles.ask },
  bid: { color: qel.up, depth: styles.bid },
};
