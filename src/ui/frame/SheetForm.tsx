import type { ReactNode } from 'react';
import { StyleSheet, View, type ScrollViewProps } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '@/platform/keyboardHeight';
import { useWindowHeight } from '@/platform/windowHeight';
import { QText } from '../QText';
import { SheetDragSurface } from '../sheets/SheetDragSurface';
import { SheetGrabber } from '../sheets/SheetGrabber';
import { qel } from '../tokens';
import { SteadyScroll } from './SteadyScroll';

/** What stays free above the highest sheet: a tap there closes it. */
const TOP_GAP = 24;
const FOOT_GAP = 12;
const LEAST_BOTTOM = 24;

interface SheetFormProps extends Pick<ScrollViewProps, 'scrollEnabled'> {
  title?: string;
  /** Beside the title. */
  note?: string;
  /** At the right end of the title. */
  right?: ReactNode;
  /** What confirms the form. It is in reach whatever the form's length, also above a keyboard. */
  foot?: ReactNode;
  /** The body reaches from edge to edge. */
  isWide?: boolean;
  children: ReactNode;
}

/** The inside of a `SheetModal` that is filled in: only what lies between head and foot scrolls. */
export function SheetForm({
  title,
  note,
  right,
  foot,
  isWide = false,
  scrollEnabled,
  children,
}: SheetFormProps) {
  const windowHeight = useWindowHeight();
  const { top, bottom } = useSafeAreaInsets();
  const keyboard = useKeyboardHeight();
  const margin = Math.max(bottom + FOOT_GAP, LEAST_BOTTOM);
  const aboveKeyboard = useAnimatedStyle(() => ({
    paddingBottom: Math.max(margin, keyboard.get() + FOOT_GAP),
  }));
  return (
    <Animated.View style={[{ maxHeight: windowHeight - top - TOP_GAP }, aboveKeyboard]}>
      <SheetDragSurface style={styles.head}>
        <SheetGrabber />
        {title !== undefined && (
          <View style={styles.title}>
            <QText size={17} weight="semi">
              {title}
            </QText>
            {note !== undefined && (
              <QText size={13} color={qel.sub} numberOfLines={1}>
                {note}
              </QText>
            )}
            {right && <View style={styles.right}>{right}</View>}
          </View>
        )}
      </SheetDragSurface>
      <SteadyScroll
        endsAboveKeyboard
        scrollEnabled={scrollEnabled}
        contentContainerStyle={[styles.body, isWide && styles.wide]}
      >
        {children}
      </SteadyScroll>
      {foot && <View style={styles.foot}>{foot}</View>}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  head: { paddingHorizontal: 16, paddingBottom: 12 },
  title: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  right: { marginLeft: 'auto', alignSelf: 'center' },
  body: { gap: 12, paddingHorizontal: 16, paddingBottom: 4 },
  wide: { paddingHorizontal: 0 },
  foot: { gap: 8, paddingHorizontal: 16, paddingTop: 8 },
});
