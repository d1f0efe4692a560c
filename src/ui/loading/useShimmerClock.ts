import { useEffect } from 'react';
import {
  cancelAnimation,
  Easing,
  makeMutable,
  ReduceMotion,
  withRepeat,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { SHIMMER_MS } from './shimmer';

let clock: SharedValue<number> | null = null;
let users = 0;

/** From 0 to 1, again and again, while at least one view is bound. One clock serves them all. */
export function useShimmerClock(): SharedValue<number> {
  useEffect(() => {
    if (++users === 1) start();
    return () => {
      if (--users === 0) stop();
    };
  }, []);
  return shimmerClock();
}

function shimmerClock() {
  clock ??= makeMutable(0);
  return clock;
}

function start() {
  // With reduced motion the shapes pulse in place: they need the clock all the same.
  const always = ReduceMotion.Never;
  const sweep = withTiming(1, {
    duration: SHIMMER_MS,
    easing: Easing.linear,
    reduceMotion: always,
  });
  shimmerClock().set(0);
  shimmerClock().set(withRepeat(sweep, -1, false, undefined, always));
}

function stop() {
  cancelAnimation(shimmerClock());
  shimmerClock().set(0);
}
