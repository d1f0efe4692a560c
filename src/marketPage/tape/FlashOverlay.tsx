import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';

interface FlashOverlayProps {
  opacity: SharedValue<number>;
  color: string;
}

/** The light behind a row. It stands first in the row, so that the texts lie above it. */
export function FlashOverlay({ opacity, color }: FlashOverlayProps) {
  const lit = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return <Animated.View style={[styles.overlay, { backgroundColor: color }, lit]} />;
}

const styles = StyleSheet.create({
  overlay: { position: 'absolute', inset: 0, pointerEvents: 'none' },
});
