import { useLayoutEffect, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { fadeTo, STATE_FADE_MS } from './fade';

export interface FadeInProps {
  /** A change drops the content to clear and fades it in again. */
  rerunKey?: string | number | boolean | null;
  ms?: number;
  /** The content is simply there. */
  off?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

export function FadeIn({
  rerunKey = null,
  ms = STATE_FADE_MS,
  off = false,
  style,
  testID,
  children,
}: FadeInProps) {
  const opacity = useSharedValue(off ? 1 : 0);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  useLayoutEffect(() => {
    if (off) return;
    opacity.set(0);
    opacity.set(fadeTo(1, ms));
  }, [rerunKey, off, ms, opacity]);
  return (
    <Animated.View testID={testID} style={[style, fading]}>
      {children}
    </Animated.View>
  );
}
