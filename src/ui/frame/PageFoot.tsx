import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '@/platform/keyboardHeight';
import { qel } from '../tokens';
import { usePageFoot } from './pageFeet';

/** What confirms a page that is filled in. It stays in reach above a keyboard. */
export function PageFoot({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  const keyboard = useKeyboardHeight();
  const aboveKeyboard = useAnimatedStyle(() => ({
    paddingBottom: Math.max(bottom, keyboard.get()) + 12,
  }));
  return (
    <Animated.View onLayout={usePageFoot()} style={[styles.foot, aboveKeyboard]}>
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
