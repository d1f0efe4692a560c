import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '@/platform/keyboardHeight';
import { qel } from '../tokens';
import { notePageFoot } from './pageFeet';

/** What confirms a page that is filled in. It stays in reach above a keyboard. */
export function PageFoot({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  const keyboard = useKeyboardHeight();
  const aboveKeyboard = useAnimatedStyle(() => ({
    paddingBottom: Math.max(bottom, keyboard.get()) + 12,
  }));
  const [height, setHeight] = useState(0);
  useEffect(() => notePageFoot(height), [height]);
  return (
    <Animated.View
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.foot, aboveKeyboard]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  foot: {
    gap: 12,
    paddingHorizontal: 16,
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: qel.line,
  },
});
