import type { ReactNode } from 'react';
import { StyleSheet, View, type ScrollViewProps } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useKeyboardHeight } from '@/platform/keyboardHeight';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { spacing } from '@/ui/tokens';

interface TallFormProps extends Pick<ScrollViewProps, 'scrollEnabled'> {
  /** What confirms the form: in reach whatever its length, also above a keyboard. */
  foot?: ReactNode;
  children: ReactNode;
}

/** The inside of a tall `Sheet` that is filled in. */
export function TallForm({ foot, scrollEnabled, children }: TallFormProps) {
  const keyboard = useKeyboardHeight();
  const aboveKeyboard = useAnimatedStyle(() => ({
    // The sheet itself ends with a margin that is wider than this one.
    paddingBottom: Math.max(0, keyboard.get() - spacing.md),
  }));
  return (
    <Animated.View style={[styles.form, aboveKeyboard]}>
      <SteadyScroll
        endsAboveKeyboard
        scrollEnabled={scrollEnabled}
        contentContainerStyle={styles.body}
      >
        {children}
      </SteadyScroll>
      {foot && <View style={styles.foot}>{foot}</View>}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  form: { flex: 1 },
  body: { gap: spacing.lg, paddingHorizontal: spacing.gutter, paddingBottom: spacing.lg },
  foot: { gap: spacing.sm, paddingHorizontal: spacing.gutter, paddingTop: spacing.sm },
});
