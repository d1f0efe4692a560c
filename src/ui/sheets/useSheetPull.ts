import { Gesture, State } from 'react-native-gesture-handler';
import {
  Easing,
  ReduceMotion,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { asksToClose, beginsPull, SHEET_SNAP_BACK_MS } from './sheetPull';

interface SheetPull {
  /** Of the strip at the panel's top that can always be pulled. */
  grabHeight: number;
  /** The rest can be pulled while its content is scrolled to its top, and never above a keyboard. */
  isAtTop: SharedValue<boolean>;
  keyboard: SharedValue<number>;
  offset: SharedValue<number>;
  /** Of the finger that has asked to close. */
  releaseSpeed: SharedValue<number>;
  isPulled: SharedValue<boolean>;
  /** Where the pull asks to close, the panel stays until the owner does. */
  onAsk: () => void;
  /** A pull above a keyboard closes that alone. */
  onKeyboard: () => void;
}

const SNAP_BACK = {
  duration: SHEET_SNAP_BACK_MS,
  easing: Easing.out(Easing.cubic),
  // It answers the finger, and jumps for nobody.
  reduceMotion: ReduceMotion.Never,
};

/** The gesture that pulls a `Sheet` down; for the whole panel, which a quick finger does not leave. */
export function useSheetPull(sheet: SheetPull) {
  const { grabHeight, isAtTop, keyboard, offset, releaseSpeed, isPulled } = sheet;
  const { onAsk, onKeyboard } = sheet;
  const start = useSharedValue({ x: 0, y: 0, isGrabbed: false });
  return Gesture.Pan()
    .manualActivation(true)
    .onTouchesDown(({ allTouches: [first], numberOfTouches }) => {
      'worklet';
      if (!first || numberOfTouches > 1) return;
      start.set({ x: first.absoluteX, y: first.absoluteY, isGrabbed: first.y < grabHeight });
    })
    .onTouchesMove(({ allTouches: [first], state }, manager) => {
      'worklet';
      if (!first || state !== State.BEGAN) return;
      const { x, y, isGrabbed } = start.get();
      if (!isGrabbed && (!isAtTop.get() || keyboard.get() > 0)) return;
      if (beginsPull(first.absoluteX - x, first.absoluteY - y, isGrabbed)) manager.activate();
    })
    .onStart(() => {
      'worklet';
      isPulled.set(true);
    })
    .onUpdate(({ absoluteY }) => {
      'worklet';
      offset.set(Math.max(0, absoluteY - start.get().y));
    })
    .onEnd(({ absoluteY, velocityY }, isFinished) => {
      'worklet';
      isPulled.set(false);
      const speed = velocityY / 1000;
      const isAboveKeyboard = keyboard.get() > 0;
      if (isFinished && !isAboveKeyboard && asksToClose(absoluteY - start.get().y, speed)) {
        releaseSpeed.set(speed);
        scheduleOnRN(onAsk);
        return;
      }
      if (isFinished && isAboveKeyboard) scheduleOnRN(onKeyboard);
      offset.set(withTiming(0, SNAP_BACK));
    });
}
