import { useEffect, useImperativeHandle, useRef, useState, type Ref, type RefObject } from 'react';
import {
  ScrollView,
  StyleSheet,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollViewProps,
} from 'react-native';
import Animated, { useAnimatedReaction, useAnimatedStyle } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { clock } from '@/platform/clock';
import { measureFocusedInput } from '@/platform/focusedInput';
import { useKeyboardHeight } from '@/platform/keyboardHeight';
import { measureEdges } from '@/platform/measureEdges';
import { scrollToSee } from '../controls/focusedBox';
import { PAGE_REST_MS, PageMotion } from '../controls/pageMotion';
import { useSheetBody } from '../sheets/useSheetBody';
import { useStableCallback } from '../useStableCallback';
import { PageWindowContext, type PageWindow } from './pageWindow';

export interface SteadyScrollHandle {
  showTop: () => void;
}

export interface SteadyScrollProps extends ScrollViewProps {
  ref?: Ref<SteadyScrollHandle>;
  /** Whoever holds it keeps it clear of the keyboard, so that its end needs no room for one. */
  endsAboveKeyboard?: boolean;
}

/** Scrolling has ended. No platform tells of every end. */
const SETTLED_MS = 60;

/**
 * The scroll view of pages, and of sheets that are higher than the room above a keyboard. It keeps
 * the focused box in view, and whatever gets shorter, nothing that is seen moves under the thumb.
 */
export function SteadyScroll({
  ref,
  endsAboveKeyboard = false,
  children,
  onScroll,
  contentContainerStyle,
  ...scrollView
}: SteadyScrollProps) {
  const scroller = useRef<ScrollView>(null);
  const seen = useSeenContent();
  const movedAt = useRef(-Infinity);
  const [motion] = useState(() => ({
    hasJustMoved: () => clock.monotonic() - movedAt.current < PAGE_REST_MS,
  }));
  const moveTo = (y: number) => {
    if (y !== seen.offset()) movedAt.current = clock.monotonic();
    // In any case: of a scroll that has just ended nothing may have been told yet.
    scroller.current?.scrollTo({ y, animated: false });
  };
  useImperativeHandle(ref, () => ({ showTop: () => moveTo(0) }));
  const focus = useFocusInView((by) => moveTo(seen.offset() + by));
  const lists = useListsOnPage(focus.frame.ref);

  const tellSheet = useSheetBody();

  return (
    <View {...focus.frame} onLayout={lists.tell} style={styles.frame}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={16}
        {...scrollView}
        ref={scroller}
        onScroll={(event) => {
          seen.onScroll(event);
          tellSheet(event);
          lists.tell();
          onScroll?.(event);
        }}
        onContentSizeChange={() => {
          focus.show();
          lists.tell();
        }}
        contentContainerStyle={{ minHeight: seen.height }}
      >
        <View style={contentContainerStyle}>
          <PageMotion value={motion}>
            <PageWindowContext value={lists.window}>{children}</PageWindowContext>
          </PageMotion>
        </View>
        {!endsAboveKeyboard && <Animated.View style={focus.roomForKeyboard} />}
      </ScrollView>
    </View>
  );
}

/**
 * How much of the content has to stay. A scroll view whose content ends above its lower edge jumps,
 * and no event tells it before.
 */
function useSeenContent() {
  const offset = useRef(0);
  const [height, setHeight] = useState(0);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(settling.current), []);
  return {
    height,
    offset: () => offset.current,
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      const { contentOffset, layoutMeasurement } = nativeEvent;
      offset.current = contentOffset.y;
      const end = contentOffset.y > 0 ? Math.floor(contentOffset.y + layoutMeasurement.height) : 0;
      clearTimeout(settling.current);
      settling.current = setTimeout(() => setHeight(end), SETTLED_MS);
    },
  };
}

/** Long lists draw what is near the view. */
function useListsOnPage(frame: RefObject<View | null>) {
  const [lists] = useState(() => {
    const followers = new Set<() => void>();
    const window: PageWindow = {
      measure: (onMeasured) => measureEdges(frame.current, onMeasured),
      watch(onMoved) {
        followers.add(onMoved);
        return () => followers.delete(onMoved);
      },
    };
    return { window, tell: () => followers.forEach((follow) => follow()) };
  });
  return lists;
}

/** Follows the focused box until the user scrolls away from it. */
function useFocusInView(scrollBy: (points: number) => void) {
  const keyboard = useKeyboardHeight();
  const frame = useRef<View>(null);
  const isFocused = useRef(false);
  const isFollowed = useRef(false);

  const show = useStableCallback(() => {
    if (!isFocused.current || !isFollowed.current) return;
    measureFocusedInput((box) =>
      measureEdges(frame.current, (edges) => {
        const bottom = Math.min(edges.bottom, box.windowHeight - keyboard.get());
        const points = scrollToSee(box, { top: edges.top, bottom });
        if (points !== 0) scrollBy(points);
      }),
    );
  });
  const follow = useStableCallback(() => {
    isFollowed.current = true;
    show();
  });
  useAnimatedReaction(
    () => keyboard.get(),
    (now, before) => {
      if (now !== before) scheduleOnRN(before ? show : follow);
    },
  );

  return {
    show,
    roomForKeyboard: useAnimatedStyle(() => ({ height: keyboard.get() })),
    frame: {
      ref: frame,
      onFocus: () => {
        isFocused.current = true;
        follow();
      },
      onBlur: () => {
        isFocused.current = false;
      },
      onTouchMove: () => {
        isFollowed.current = false;
      },
    },
  };
}

const styles = StyleSheet.create({ frame: { flexGrow: 1, flexShrink: 1 } });
