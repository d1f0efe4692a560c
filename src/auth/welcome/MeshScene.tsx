/*
 * Draws a web of faint lines with pulsing nodes and discs that travel between them, scaled to the
 * width and height it is given. MeshScene turns the shares in NODES into points, and the lines,
 * NodeDot and TravelPulse all take their places from these, so they meet at any size. The motion
 * lives in one shared value for each dot or traveller: an effect starts an endless loop on it,
 * animated styles read it, and no frame needs a React render.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Line } from 'react-native-svg';
import { qel } from '@/ui/tokens';

/** Places as shares of the scene, radii in points. The first one is the hub. */
const NODES = [
  { x: 0.5, y: 0.48, r: 5 },
  { x: 0.14, y: 0.3, r: 4 },
  { x: 0.26, y: 0.78, r: 3.5 },
  { x: 0.38, y: 0.14, r: 3 },
  { x: 0.65, y: 0.16, r: 3.5 },
  { x: 0.84, y: 0.34, r: 4 },
  { x: 0.87, y: 0.74, r: 3 },
  { x: 0.63, y: 0.85, r: 3.5 },
];

/**
 * Pairs of indexes into NODES, so reordering the nodes rewires both this table and JOURNEYS. A
 * pair also serves as the React key and must not occur twice in its table. The journey [4, 0] runs
 * along the line [0, 4] backwards.
 */
const EDGES = [
  [0, 1],
  [0, 3],
  [0, 4],
  [0, 5],
  [0, 7],
  [1, 2],
  [1, 3],
  [2, 7],
  [4, 5],
  [5, 6],
  [6, 7],
] as const;

/** The edges that something travels along, each in its direction. */
const JOURNEYS = [
  [0, 1],
  [4, 0],
  [0, 5],
  [5, 4],
  [6, 7],
] as const;

const MINT = '#C9FFF0';
const PULSE_MS = 1100;
const PULSE_DELAY_MS = 260;
const TRAVEL_MS = 1500;
const TRAVEL_REST_MS = 400;
const TRAVEL_DELAY_MS = 420;
const TRAVELLER = 6;

interface Point {
  x: number;
  y: number;
}

export function MeshScene({ width, height }: { width: number; height: number }) {
  // In a scene of 390 by 210 the hub comes to x = 195 and y = 100.8.
  const points = NODES.map(({ x, y }) => ({ x: x * width, y: y * height }));
  const at = (index: number) => points[index]!;

  return (
    <View aria-hidden style={[styles.scene, { width, height }]}>
      <Svg width={width} height={height}>
        {EDGES.map(([from, to]) => (
          <Line
            key={`${from}-${to}`}
            x1={at(from).x}
            y1={at(from).y}
            x2={at(to).x}
            y2={at(to).y}
            stroke={qel.accent}
            strokeOpacity={0.16}
            strokeWidth={1}
          />
        ))}
      </Svg>
      {JOURNEYS.map(([from, to], index) => (
        <TravelPulse key={`${from}-${to}`} from={at(from)} to={at(to)} index={index} />
      ))}
      {NODES.map(({ r }, index) => (
        <NodeDot key={index} at={at(index)} radius={r} index={index} />
      ))}
    </View>
  );
}

function NodeDot({ at, radius, index }: { at: Point; radius: number; index: number }) {
  const pulse = useSharedValue(0);
  useEffect(() => {
    const beat = { duration: PULSE_MS, easing: Easing.inOut(Easing.sin) };
    const once = withSequence(withTiming(1, beat), withTiming(0, beat));
    // The delay is inside the repeat and so belongs to each round. Node 0 beats every 2200 ms and
    // node 7 every 4020 ms (7 * 260 more), which lets the dots drift out of step.
    pulse.set(withRepeat(withDelay(PULSE_DELAY_MS * index, once), -1));
    // The loop has no end of its own and would run on after the dot has gone.
    return () => cancelAnimation(pulse);
  }, [pulse, index]);
  const dot = useAnimatedStyle(() => ({
    opacity: interpolate(pulse.get(), [0, 1], [0.65, 1]),
    transform: [{ scale: interpolate(pulse.get(), [0, 1], [0.9, 1.15]) }],
  }));
  const halo = useAnimatedStyle(() => ({
    opacity: interpolate(pulse.get(), [0, 1], [0.05, 0.2]),
    transform: [{ scale: interpolate(pulse.get(), [0, 1], [0.7, 1.15]) }],
  }));

  return (
    <>
      <Animated.View style={[disc(at, radius * 2, qel.accent), halo]} />
      <Animated.View style={[disc(at, radius, index === 0 ? qel.accent : MINT), dot]} />
    </>
  );
}

function TravelPulse({ from, to, index }: { from: Point; to: Point; index: number }) {
  const way = useSharedValue(0);
  useEffect(() => {
    // One run takes 1500 ms, then a step of no duration puts the value back to 0, where it rests
    // for 400 ms.
    const run = { duration: TRAVEL_MS, easing: Easing.inOut(Easing.quad) };
    const once = withSequence(
      withTiming(1, run),
      withTiming(0, { duration: 0 }),
      withTiming(0, { duration: TRAVEL_REST_MS }),
    );
    way.set(withRepeat(withDelay(TRAVEL_DELAY_MS * index, once), -1));
    return () => cancelAnimation(way);
  }, [way, index]);
  // Opacity is 0 at both ends of the way, which hides the jump back to the start. The shift is
  // relative to the disc at "from": halfway from x = 253.5 to x = 195 it is -29.25.
  const moving = useAnimatedStyle(() => ({
    opacity: interpolate(way.get(), [0, 0.12, 0.88, 1], [0, 1, 1, 0]),
    transform: [
      { translateX: (to.x - from.x) * way.get() },
      { translateY: (to.y - from.y) * way.get() },
    ],
  }));

  return <Animated.View style={[disc(from, TRAVELLER / 2, qel.accent), moving]} />;
}

/**
 * Points are centres, while a view is placed by its corner: x = 195 with radius 5 gives left =
 * 190.
 */
const disc = ({ x, y }: Point, radius: number, color: string) => ({
  position: 'absolute' as const,
  left: x - radius,
  top: y - radius,
  width: radius * 2,
  height: radius * 2,
  borderRadius: radius,
  backgroundColor: color,
});

/**
 * Touches pass through the scene to what lies beneath it.
 */
const styles = StyleSheet.create({ scene: { pointerEvents: 'none' } });
