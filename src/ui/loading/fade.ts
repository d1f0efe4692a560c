import { Easing, ReduceMotion, withTiming } from 'react-native-reanimated';

export const STATE_FADE_MS = 150;

/** A fade is no motion: it runs whatever the system's setting for reduced motion says. */
export function fadeTo(opacity: number, ms = STATE_FADE_MS, onEnd?: (isOver?: boolean) => void) {
  'worklet';
  const fade = { duration: ms, easing: Easing.out(Easing.quad), reduceMotion: ReduceMotion.Never };
  return withTiming(opacity, fade, onEnd);
}
