import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '@/platform/keyboardHeight';
import { useWindowHeight } from '@/platform/windowHeight';
import { SteadyScroll, type SteadyScrollProps } from '@/ui/frame/SteadyScroll';

/** What the sheet around takes of the height. */
const SHEET_FRAME_PX = 66;
/** Of that, below the content. A keyboard may cover it. */
const SHEET_FOOT_PX = 34;

interface KeyboardFrameProps extends SteadyScrollProps {
  /** Stays in reach above the keyboard. */
  foot: ReactNode;
}

/** The content of a sheet with more boxes than a keyboard leaves room for: they scroll. */
export function KeyboardFrame({ foot, ...scroll }: KeyboardFrameProps) {
  const windowHeight = useWindowHeight();
  const { top } = useSafeAreaInsets();
  const keyboard = useKeyboardHeight();
  const underKeyboard = useAnimatedStyle(() => ({
    height: Math.max(0, keyboard.get() - SHEET_FOOT_PX),
  }));
  return (
    <View style={{ maxHeight: windowHeight - top - SHEET_FRAME_PX }}>
      <SteadyScroll {...scroll} endsAboveKeyboard style={styles.scroller} />
      {foot}
      <Animated.View style={underKeyboard} />
    </View>
  );
}

// Only as high as its content.
const styles = StyleSheet.create({ scroller: { flexGrow: 0 } });
