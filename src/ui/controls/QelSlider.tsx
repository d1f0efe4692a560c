import { useState } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import { Gesture, GestureDetector, State } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { clamp } from '@/lib/clamp';
import { keepsEdgeSwipes } from '@/platform/edgeSwipes';
import { qel } from '../tokens';
import { useStableCallback } from '../useStableCallback';
import {
  draggedPercent,
  drawnPercent,
  isPercentTap,
  percentAt,
  startsPercentDrag,
} from './percentDrag';

/** Room at both sides of a slider, for the thumb and the notches at its ends. */
export const SLIDER_EDGE_INSET = 9;

const NOTCHES = [0, 25, 50, 75, 100];
/** What a screen reader's gesture or an arrow key adds, in percent. */
const STEPS: Partial<Record<string, number>> = {
  increment: 5,
  ArrowRight: 5,
  ArrowUp: 5,
  decrement: -5,
  ArrowLeft: -5,
  ArrowDown: -5,
};

export interface QelSliderProps {
  /** In percent. What is drawn is always this, not what was reported. */
  value: number;
  /** In whole percent, on every move of a drag. */
  onChange: (percent: number) => void;
  onDragging?: (isDragging: boolean) => void;
}

export function QelSlider({ value, onChange, onDragging }: QelSliderProps) {
  const percent = drawnPercent(value);
  const report = useStableCallback(onChange);
  const reportDragging = useStableCallback((isDragging: boolean) => onDragging?.(isDragging));
  /** False for a key that is none of the slider's. */
  const step = (name: string) => {
    const by = STEPS[name];
    if (by !== undefined) onChange(clamp(Math.round(percent) + by, 0, 100));
    return by !== undefined;
  };
  const keys = {
    onKeyDown: (event: { nativeEvent: { key: string }; preventDefault: () => void }) => {
      if (step(event.nativeEvent.key)) event.preventDefault();
    },
  };

  const width = useSharedValue(0);
  const touch = useSharedValue({ x: 0, y: 0, percent: 0 });
  // Set up once: a drawing for each reported value must not disturb the drag that reports it.
  const [drag] = useState(() =>
    Gesture.Pan()
      .manualActivation(true)
      .onTouchesDown(({ allTouches: [first], numberOfTouches }) => {
        'worklet';
        if (!first || numberOfTouches > 1) return;
        const { absoluteX, absoluteY, x } = first;
        touch.set({
          x: absoluteX,
          y: absoluteY,
          percent: percentAt(x - SLIDER_EDGE_INSET, width.get()),
        });
      })
      .onTouchesMove(({ allTouches: [first], state }, manager) => {
        'worklet';
        if (!first || state !== State.BEGAN) return;
        const { x, y } = touch.get();
        if (startsPercentDrag(first.absoluteX - x, first.absoluteY - y)) manager.activate();
      })
      .onTouchesUp(({ changedTouches: [first], state }) => {
        'worklet';
        if (!first || state !== State.BEGAN) return;
        const { x, y, percent: start } = touch.get();
        if (isPercentTap(first.absoluteX - x, first.absoluteY - y)) scheduleOnRN(report, start);
      })
      .onStart(() => {
        'worklet';
        scheduleOnRN(reportDragging, true);
      })
      .onUpdate(({ absoluteX }) => {
        'worklet';
        const { x, percent: start } = touch.get();
        scheduleOnRN(report, draggedPercent(start, absoluteX - x, width.get()));
      })
      .onEnd(() => {
        'worklet';
        scheduleOnRN(reportDragging, false);
      }),
  );

  return (
    <GestureDetector gesture={drag} touchAction="pan-y">
      <View {...keepsEdgeSwipes} collapsable={false} style={styles.reach}>
        <View
          accessible
          role="slider"
          aria-label="Amount percent"
          aria-valuemin={0}
          aria-valuemax={100}
          aria-valuenow={Math.round(percent)}
          accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
          onAccessibilityAction={({ nativeEvent }) => step(nativeEvent.actionName)}
          tabIndex={0}
          {...keys}
          onLayout={({ nativeEvent }: LayoutChangeEvent) => width.set(nativeEvent.layout.width)}
          style={styles.area}
        >
          <View style={styles.track} />
          <View style={[styles.track, styles.fill, { width: `${percent}%` }]} />
          {NOTCHES.map((at) => (
            <View
              key={at}
              style={[styles.notch, { left: `${at}%` }, at <= percent && styles.passed]}
            />
          ))}
          <View style={[styles.thumb, { left: `${percent}%` }]} />
        </View>
      </View>
    </GestureDetector>
  );
}

const diamond = (size: number) =>
  ({
    position: 'absolute',
    top: '50%',
    width: size,
    height: size,
    marginLeft: -size / 2,
    marginTop: -size / 2,
    transform: [{ rotate: '45deg' }],
    backgroundColor: qel.bg,
    pointerEvents: 'none',
  }) as const;

const styles = StyleSheet.create({
  // Half of an end notch lies outside: who taps it there means the end, too.
  reach: { marginHorizontal: -SLIDER_EDGE_INSET, paddingHorizontal: SLIDER_EDGE_INSET },
  area: { height: 28 },
  track: {
    position: 'absolute',
    top: 13,
    width: '100%',
    height: 2,
    borderRadius: 1,
    backgroundColor: qel.input,
    pointerEvents: 'none',
  },
  fill: { backgroundColor: qel.sub },
  notch: { ...diamond(7), borderRadius: 1, borderWidth: 1, borderColor: qel.muted },
  passed: { backgroundColor: qel.sub, borderColor: qel.sub },
  thumb: { ...diamond(13), borderRadius: 2, borderWidth: 2, borderColor: qel.text },
});
