import {
  StyleSheet,
  useWindowDimensions,
  View,
  type DimensionValue,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useReduceMotion } from '../useReduceMotion';
import { SHIMMER_BAND_W, SHIMMER_CORE_W, shimmerBandX, shimmerPulse } from './shimmer';
import { SHIMMER_TINT, SHIMMER_WASH, SKEL_FILL, type SkelTone } from './skeleton';
import { useShimmerClock } from './useShimmerClock';

export interface SkelShapeProps {
  tone?: SkelTone;
  /** The shape's left edge in the window. It only aligns the light. */
  x?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export interface SkelBlockProps extends SkelShapeProps {
  width?: DimensionValue;
  height: number;
  radius?: number;
}

export function SkelBlock({
  width = '100%',
  height,
  radius = 4,
  tone = 'bg',
  x = 0,
  style,
  testID,
}: SkelBlockProps) {
  const isMotionReduced = useReduceMotion();
  const shape = { width, height, borderRadius: radius, backgroundColor: SKEL_FILL[tone] };
  return (
    <View aria-hidden testID={testID} style={[styles.shape, shape, style]}>
      {isMotionReduced ? <Wash /> : <Band x={x} />}
    </View>
  );
}

function Band({ x }: { x: number }) {
  const clock = useShimmerClock();
  const { width } = useWindowDimensions();
  const moving = useAnimatedStyle(() => ({
    transform: [{ translateX: shimmerBandX(clock.get(), width, x) }],
  }));
  return (
    <Animated.View style={[styles.band, moving]}>
      <View style={styles.core} />
    </Animated.View>
  );
}

function Wash() {
  const clock = useShimmerClock();
  const pulsing = useAnimatedStyle(() => ({ opacity: shimmerPulse(clock.get()) }));
  return <Animated.View style={[styles.wash, pulsing]} />;
}

const styles = StyleSheet.create({
  shape: { overflow: 'hidden' },
  band: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    width: SHIMMER_BAND_W,
    backgroundColor: SHIMMER_TINT,
    pointerEvents: 'none',
  },
  core: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: (SHIMMER_BAND_W - SHIMMER_CORE_W) / 2,
    width: SHIMMER_CORE_W,
    backgroundColor: SHIMMER_TINT,
  },
  wash: { position: 'absolute', inset: 0, backgroundColor: SHIMMER_WASH, pointerEvents: 'none' },
});
