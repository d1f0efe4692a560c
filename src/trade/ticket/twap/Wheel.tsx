/*
 * Draws a column of values that scrolls and comes to rest with one row in the middle. The parent
 * owns the value: scrolling ends in a settle that reports the nearest row, while a value that
 * changes from elsewhere makes the wheel jump to it. Refs carry the offset, the touch and the last
 * settled row, so scrolling itself causes no drawing. The settled row tells the two directions
 * apart and keeps a wheel from jumping to a value it has just reported.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useStableCallback } from '@/ui/useStableCallback';
import { TWAP_WHEEL_ROW_H, TWAP_WHEEL_VISIBLE_ROWS, wheelIndexForOffset } from './wheel';

interface WheelProps {
  name: string;
  value: number;
  /** The values are 0 up to here, without it. */
  count: number;
  textOf: (value: number) => string;
  onChange: (value: number) => void;
}

/** Without a new offset for so long it has come to rest: a browser does not tell. */
const RESTED_MS = 120;

export function Wheel({ name, value, count, textOf, onChange }: WheelProps) {
  const scroller = useRef<ScrollView>(null);
  // Where the scroller is now; row n rests at n times the row height.
  const offset = useRef(value * TWAP_WHEEL_ROW_H);
  // A finger can hold still for longer than the resting time, and the wheel must not be pulled
  // from under it.
  const isTouched = useRef(false);
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** The value on which the wheel has come to rest by itself: it must not jump there. */
  const settled = useRef<number | null>(null);
  // Fixed at the first value, so that later drawings do not hand the scroller a new start; later
  // moves go through scrollTo.
  const [start] = useState({ x: 0, y: value * TWAP_WHEEL_ROW_H });

  const settle = useStableCallback(() => {
    if (isTouched.current) return;
    const row = wheelIndexForOffset(offset.current, count);
    const rest = row * TWAP_WHEEL_ROW_H;
    // Within 1 of the row it counts as resting. The animated scroll reports offsets too and so
    // leads to another settle, which ends here instead of scrolling for ever.
    if (Math.abs(offset.current - rest) > 1)
      scroller.current?.scrollTo({ y: rest, animated: true });
    // Noted before onChange, so the effect that follows the new value finds it settled and does
    // not cut the animation short.
    settled.current = row;
    if (row !== value) onChange(row);
  });
  const settleSoon = () => {
    // Each new offset starts the wait afresh.
    clearTimeout(resting.current);
    resting.current = setTimeout(settle, RESTED_MS);
  };
  useEffect(() => () => clearTimeout(resting.current), []);

  const jump = useStableCallback(() =>
    scroller.current?.scrollTo({ y: value * TWAP_WHEEL_ROW_H, animated: false }),
  );
  // Before painting, so the old row does not flash. It also runs on mount, when nothing is settled
  // yet.
  useLayoutEffect(() => {
    if (value !== settled.current) jump();
  }, [value, jump]);

  return (
    <View role="group" aria-label={name} style={styles.wheel}>
      <ScrollView
        ref={scroller}
        nestedScrollEnabled
        showsVerticalScrollIndicator={false}
        contentOffset={start}
        snapToInterval={TWAP_WHEEL_ROW_H}
        decelerationRate="fast"
        scrollEventThrottle={16}
        onTouchStart={() => {
          isTouched.current = true;
        }}
        onTouchEnd={() => {
          isTouched.current = false;
          // A finger lifted without further movement brings no scroll event, so the wait has to
          // start here as well.
          settleSoon();
        }}
        onTouchCancel={() => {
          isTouched.current = false;
          settleSoon();
        }}
        onScroll={({ nativeEvent }) => {
          offset.current = nativeEvent.contentOffset.y;
          settleSoon();
        }}
        contentContainerStyle={styles.rows}
      >
        {Array.from({ length: count }, (_, row) => (
          <WheelRow
            key={row}
            text={textOf(row)}
            distance={Math.abs(row - value)}
            onPress={() => {
              // A tapped row is not yet in the middle. Forgetting the settled row lets the effect
              // jump there, even if it is the one where the wheel last settled.
              settled.current = null;
              onChange(row);
            }}
          />
        ))}
      </ScrollView>
      <View style={styles.chosen} />
    </View>
  );
}

interface WheelRowProps {
  text: string;
  /** From the chosen row. */
  distance: number;
  onPress: () => void;
}

/**
 * Size, weight and colour fade with the distance: the chosen row, its direct neighbours, then the
 * rest.
 */
function WheelRow({ text, distance, onPress }: WheelRowProps) {
  const isChosen = distance === 0;
  return (
    <Touchable
      role="button"
      aria-label={text}
      aria-selected={isChosen}
      onPress={onPress}
      style={styles.row}
    >
      <QText
        size={isChosen ? 18 : 15}
        weight={isChosen ? 'med' : 'reg'}
        color={isChosen ? qel.text : distance === 1 ? qel.sub : qel.muted}
        numberOfLines={1}
      >
        {text}
      </QText>
    </Touchable>
  );
}

/**
 * Empty room above and below, so that the first and last rows can reach the middle. With 5 visible
 * rows it would be 2 row heights, which is also where the band of the chosen row begins.
 */
const SPACE = ((TWAP_WHEEL_VISIBLE_ROWS - 1) / 2) * TWAP_WHEEL_ROW_H;

/**
 * The band lies over the rows, so it has to let touches through to them.
 */
const styles = StyleSheet.create({
  wheel: { flex: 1, height: TWAP_WHEEL_VISIBLE_ROWS * TWAP_WHEEL_ROW_H },
  rows: { paddingVertical: SPACE },
  row: { height: TWAP_WHEEL_ROW_H, alignItems: 'center', justifyContent: 'center' },
  chosen: {
    position: 'absolute',
    top: SPACE,
    left: 0,
    right: 0,
    height: TWAP_WHEEL_ROW_H,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: qel.input,
    pointerEvents: 'none',
  },
});
