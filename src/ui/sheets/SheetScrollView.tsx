/*
 * Passes scroll events to the enclosing sheet before the caller's own handler, and where `isFixed`
 * is set ends the content with a spacer as high as the keyboard.
 */
import { ScrollView, type ScrollViewProps } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useKeyboardHeight } from '@/platform/keyboardHeight';
import { useSheetBody } from './useSheetBody';
import { useSheetDrag } from './useSheetDrag';

/** The content of a `Sheet`. */
export function SheetScrollView({ children, onScroll, ...scrollView }: ScrollViewProps) {
  const { isFixed } = useSheetDrag();
  const tellSheet = useSheetBody();
  const keyboard = useKeyboardHeight();
  // The height follows the keyboard's shared value on the animation thread, without drawing the
  // content again.
  const roomForKeyboard = useAnimatedStyle(() => ({ height: keyboard.get() }));
  return (
    <ScrollView
      bounces={false}
      overScrollMode="never"
      keyboardDismissMode="on-drag"
      scrollEventThrottle={16}
      {...scrollView}
      onScroll={(event) => {
        // Set after the spread props, so a caller's `onScroll` is called from here and cannot
        // replace the report.
        tellSheet(event);
        onScroll?.(event);
      }}
    >
      {children}
      {isFixed && <Animated.View style={roomForKeyboard} />}
    </ScrollView>
  );
}
