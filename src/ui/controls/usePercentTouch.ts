import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { Gesture, State } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useStableCallback } from '../useStableCallback';
import { draggedPercent, isPercentTap, percentAt, startsPercentDrag } from './percentDrag';

interface PercentTouchOptions {
  /** Room at both sides of the track within the view that takes the touches. */
  inset: number;
  /** In whole percent, on every move of a drag. */
  onChange: (percent: number) => void;
  onDragging?: (isDragging: boolean) => void;
}

/** How a slider takes a finger: a tap goes there, a drag goes on from where it is. */
export function usePercentTouch({ inset, onChange, onDragging }: PercentTouchOptions) {
  const report = useStableCallback(onChange);
  const reportDragging = useStableCallback((isDragging: boolean) => onDragging?.(isDragging));
  const width = useSharedValue(0);
  const touch = useSharedValue({ x: 0, y: 0, percent: 0 });
  // Set up once: a drawing for each reported value must not disturb the drag that reports it.
  const [gesture] = useState(() =>
    Gesture.Pan()
      .manualActivation(true)
      .onTouchesDown(({ allTouches: [first], numberOfTouches }, manager) => {
        'worklet';
        if (!first || numberOfTouches > 1) return;
        // On a busy phone a finger can be quicker than the first layout.
        if (!width.get()) return manager.fail();
        const { absoluteX, absoluteY, x } = first;
        touch.set({ x: absoluteX, y: absoluteY, percent: percentAt(x - inset, width.get()) });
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
  return {
    gesture,
    /** For the track. */
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => width.set(nativeEvent.layout.width),
  };
}
