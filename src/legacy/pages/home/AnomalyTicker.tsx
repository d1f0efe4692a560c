import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { Text } from '@/ui/Text';
import { colors, radii, spacing, tint, tintOpacity } from '@/ui/tokens';
import { useReduceMotion } from '@/ui/useReduceMotion';
import { useIsInFront } from '@/venue/screen/useIsInFront';
import type { AnomalySignal } from './anomalySignals';

interface AnomalyTickerProps {
  signals: readonly AnomalySignal[];
  /** Of when the signals are. */
  asOf: string;
}

const MAX_TICKER_CHIPS = 6;
const MS_PER_POINT = 55;

/** What is unusual at the markets, in one line that moves by itself where it is too long. */
export function AnomalyTicker({ signals, asOf }: AnomalyTickerProps) {
  const shown = signals.slice(0, MAX_TICKER_CHIPS);
  const isStill = useReduceMotion();
  if (shown.length === 0) return null;
  return (
    <View style={styles.line}>
      <Ionicons name="pulse" size={16} color={colors.text.secondary} />
      {isStill ? (
        <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.room}>
          <Chips signals={shown} />
        </ScrollView>
      ) : (
        <Marquee signals={shown} />
      )}
      <Text variant="monoCaption">{asOf}</Text>
    </View>
  );
}

/** Two copies follow each other: where the second one takes the place of the first, it begins anew. */
function Marquee({ signals }: { signals: readonly AnomalySignal[] }) {
  const [room, setRoom] = useState(0);
  const [length, setLength] = useState(0);
  const isRunning = useIsInFront() && length > room && room > 0;
  const offset = useSharedValue(0);
  const moving = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  useEffect(() => {
    if (!isRunning) return undefined;
    offset.set(withRepeat(withTiming(-length, { ...EVEN, duration: length * MS_PER_POINT }), -1));
    return () => {
      cancelAnimation(offset);
      offset.set(0);
    };
  }, [isRunning, length, offset]);
  return (
    <View
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}
      style={[styles.room, styles.clipped]}
    >
      <Animated.View style={[styles.copies, moving]}>
        <View onLayout={({ nativeEvent }) => setLength(nativeEvent.layout.width)}>
          <Chips signals={signals} />
        </View>
        {length > room && (
          <View aria-hidden>
            <Chips signals={signals} isCopy />
          </View>
        )}
      </Animated.View>
    </View>
  );
}

/** Nobody who wants less motion gets here: the library knows only the setting at start-up. */
const EVEN = { easing: Easing.linear, reduceMotion: ReduceMotion.Never };

const Chips = ({ signals, isCopy }: { signals: readonly AnomalySignal[]; isCopy?: boolean }) => (
  <View style={styles.chips}>
    {signals.map((signal) => (
      <Chip key={signal.id} signal={signal} isCopy={isCopy} />
    ))}
  </View>
);

function Chip({ signal, isCopy }: { signal: AnomalySignal; isCopy?: boolean }) {
  const { kind, symbol, sentence, chip } = signal;
  return (
    <Touchable
      role="button"
      aria-label={sentence}
      tabIndex={isCopy ? -1 : 0}
      hitSlop={{ top: spacing.sm, bottom: spacing.sm }}
      onPress={() => pushGuarded({ pathname: '/market/[symbol]', params: { symbol } })}
      style={({ pressed }) => [
        styles.chip,
        { backgroundColor: tint(CHIP_COLORS[kind], tintOpacity.chip) },
        pressed && styles.pressed,
      ]}
    >
      <Text variant="monoCaption" color={CHIP_COLORS[kind]}>
        {chip}
      </Text>
    </Touchable>
  );
}

const CHIP_COLORS: Record<AnomalySignal['kind'], string> = {
  'move-up': colors.pnl.profit,
  'move-down': colors.pnl.loss,
  'funding-negative': colors.margin.caution,
  'oi-spike': colors.text.secondary,
};

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.gutter,
  },
  room: { flex: 1 },
  clipped: { overflow: 'hidden', alignItems: 'flex-start' },
  copies: { flexDirection: 'row' },
  // On a phone no touch area reaches beyond the strip.
  chips: { flexDirection: 'row', paddingVertical: spacing.sm },
  // With the gap behind it, so that the copies are as far apart as the chips.
  chip: {
    marginRight: spacing.sm,
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.xs,
    borderRadius: radii.pill,
  },
  pressed: { opacity: 0.7 },
});
