import { useEffect } from 'react';
import type { DimensionValue } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { colors, radii } from '@/ui/tokens';

interface SkeletonProps {
  height?: number;
  width?: DimensionValue;
  radius?: number;
}

const DIMMED = 0.6;
const PULSE_MS = 600;

/** A bar that pulses in the place of what is still loading. */
export function Skeleton({ height = 16, width = '100%', radius = radii.button }: SkeletonProps) {
  const opacity = useSharedValue(DIMMED);
  const pulsing = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  useEffect(() => {
    opacity.set(withRepeat(withTiming(1, { duration: PULSE_MS }), -1, true));
    return () => cancelAnimation(opacity);
  }, [opacity]);
  const bar = { height, width, borderRadius: radius, backgroundColor: colors.bg.overlay };
  return <Animated.View role="progressbar" aria-label="Loading" style={[bar, pulsing]} />;
}
