import { useEffect } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useKeyboardHeight } from '@/platform/keyboardHeight';
import { useSheetDrag } from './useSheetDrag';

/** The content of a `Sheet`. */
export function SheetScrollView({ children, onScroll, ...scrollView }: ScrollViewProps) {
  const { setBodyAtTop, isFixed } = useSheetDrag();
  const keyboard = useKeyboardHeight();
  const roomForKeyboard = useAnimatedStyle(() => ({ height: keyboard.get() }));
  useEffect(() => setBodyAtTop(true), [setBodyAtTop]);
  return (
    <ScrollView
      bounces={false}
      overScrollMode="never"
      keyboardDismissMode="on-drag"
      scrollEventThrottle={16}
      {...scrollView}
      onScroll={(event) => {
        setBodyAtTop(event.nativeEvent.contentOffset.y <= 0);
        onScroll?.(event);
      }}
    >
      {children}
      {isFixed && <Animated.View style={roomForKeyboard} />}
    </ScrollView>
  );
}
