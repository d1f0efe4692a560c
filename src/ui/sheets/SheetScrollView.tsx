import { useEffect } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useKeyboardHeight } from '@/platform/keyboardHeight';
import { useSheetScroll } from './useSheetScroll';

/** The content of a `Sheet`. */
export function SheetScrollView({ children, onScroll, ...scrollView }: ScrollViewProps) {
  const sheet = useSheetScroll();
  const keyboard = useKeyboardHeight();
  const roomForKeyboard = useAnimatedStyle(() => ({ height: keyboard.get() }));
  useEffect(() => sheet.setAtTop(true), [sheet]);
  return (
    <ScrollView
      bounces={false}
      overScrollMode="never"
      keyboardDismissMode="on-drag"
      scrollEventThrottle={16}
      {...scrollView}
      onScroll={(event) => {
        sheet.setAtTop(event.nativeEvent.contentOffset.y <= 0);
        onScroll?.(event);
      }}
    >
      {children}
      {sheet.tall && <Animated.View style={roomForKeyboard} />}
    </ScrollView>
  );
}
