import { useEffect, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { fadeTo } from './fade';

/** Of what is held or out of date. */
export const DIM_OPACITY = 0.5;

export interface DimmedProps {
  on: boolean;
  /** Applies while dimmed. */
  pointerEvents?: 'none' | 'auto';
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

export function Dimmed({ on, pointerEvents, style, testID, children }: DimmedProps) {
  const target = on ? DIM_OPACITY : 1;
  const opacity = useSharedValue(target);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  useEffect(() => opacity.set(fadeTo(target)), [target, opacity]);
  return (
    <Animated.View
      testID={testID}
      style={[style, on && pointerEvents && { pointerEvents }, fading]}
    >
      {children}
    </Animated.View>
  );
}
