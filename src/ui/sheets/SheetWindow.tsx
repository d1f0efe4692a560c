import { useEffect, useRef, useState, type ReactNode } from 'react';
import {
  Modal,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
  type LayoutChangeEvent,
} from 'react-native';
import {
  Gesture,
  GestureDetector,
  GestureHandlerRootView,
  State,
} from 'react-native-gesture-handler';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { useStore } from 'zustand';
import { holdBrowserBack } from '@/platform/browserTouch';
import { dialogStore } from '@/platform/dialogs';
import { measureFocusedInput } from '@/platform/focusedInput';
import { useKeyboardHeight } from '@/platform/keyboardHeight';
import { measureEdges } from '@/platform/measureEdges';
import { ROOM_BELOW_BOX } from '../controls/focusedBox';
import { ReloadScope } from '../loading/ReloadScope';
import { useDelayedFlag } from '../loading/useDelayedFlag';
import { Toast } from '../notices/ToastHost';
import { noteOpenSheet, noteSheetInFront } from '../openSheets';
import { SECOND_TAP_MS } from '../secondTap';
import { TextSizeCap } from '../textSize';
import { qel } from '../tokens';
import { useReduceMotion } from '../useReduceMotion';
import { useStableCallback } from '../useStableCallback';
import { clampSheetDrag, shouldClaimSheetDrag, shouldDismissSheet } from './sheetDrag';
import { liftAboveKeyboard, scrimOpacity, sheetOffset, type FocusedBox } from './sheetPlace';
import { SHEET_CLOSE_MS, SHEET_DRAG_DISMISS_MS, SHEET_OPEN_MS } from './sheetTimes';
import { SheetDragContext } from './useSheetDrag';

interface SheetWindowProps {
  open: boolean;
  onClose: () => void;
  /** The panel has slid out. */
  onLeft: () => void;
  avoidKeyboard?: boolean;
  dragToDismiss?: boolean;
  children?: ReactNode;
}

// Reduced motion is asked for when a slide starts: the library knows only the setting at start-up.
const ALWAYS = { reduceMotion: ReduceMotion.Never };
const SLIDE = { ...ALWAYS, easing: Easing.out(Easing.cubic) };
const DISMISS = { ...ALWAYS, duration: SHEET_DRAG_DISMISS_MS, easing: Easing.out(Easing.quad) };
/** Is there, or gone, at once. Yet its window takes the touches for as long as that of a slide. */
const JUMP = {
  ...ALWAYS,
  easing: () => {
    'worklet';
    return 1;
  },
};
/** Quick, with barely any overshoot. */
const SETTLE = { ...ALWAYS, stiffness: 470, damping: 39, mass: 1 };

/** The window of one sheet, from its opening until its panel has slid out. */
export function SheetWindow({
  open,
  onClose,
  onLeft,
  avoidKeyboard = false,
  dragToDismiss = true,
  children,
}: SheetWindowProps) {
  // A question in front of it counts too: a second tap on its answer was not meant for the sheet.
  const isAsked = useStore(dialogStore, (dialogs) => dialogs.open.length > 0);
  const isReadable = useDelayedFlag(open && !isAsked, SECOND_TAP_MS);
  const isMotionReduced = useReduceMotion();
  const { height: windowHeight } = useWindowDimensions();
  const { top: topInset } = useSafeAreaInsets();
  const keyboard = useKeyboardHeight();
  const progress = useSharedValue(0);
  const drag = useSharedValue(0);
  const height = useSharedValue(0);
  const [isMeasured, setIsMeasured] = useState(false);

  const slide = useStableCallback(() => {
    if (open && !isMeasured) return;
    if (open) drag.set(0);
    const duration = open ? SHEET_OPEN_MS : SHEET_CLOSE_MS;
    progress.set(
      withTiming(open ? 1 : 0, { ...(isMotionReduced ? JUMP : SLIDE), duration }, (isOver) => {
        'worklet';
        if (isOver && !open) scheduleOnRN(onLeft);
      }),
    );
  });
  useEffect(slide, [open, isMeasured, slide]);

  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    const measured = Math.round(nativeEvent.layout.height);
    if (measured <= 0) return;
    height.set(measured);
    setIsMeasured(true);
  };

  const panel = useRef<View>(null);
  const focusedBox = useSharedValue<FocusedBox | null>(null);
  const keepBoxInView = () =>
    measureFocusedInput((box) =>
      measureEdges(panel.current, ({ top, bottom }) =>
        focusedBox.set({
          below: Math.max(0, bottom - box.bottom - ROOM_BELOW_BOX),
          most: Math.max(0, box.windowHeight - topInset - (bottom - top)),
        }),
      ),
    );

  // A dismissing drag only asks. Where the owner keeps the sheet, the panel comes back.
  const [timesAsked, setTimesAsked] = useState(0);
  const askToClose = useStableCallback(() => {
    if (!open) return;
    onClose();
    setTimesAsked((times) => times + 1);
  });
  useEffect(() => noteOpenSheet(askToClose), [askToClose]);
  useEffect(() => (open ? noteSheetInFront() : undefined), [open]);
  const comeBack = useStableCallback(() => {
    if (open) drag.set(withSpring(0, SETTLE));
  });
  useEffect(() => {
    if (timesAsked > 0) comeBack();
  }, [timesAsked, comeBack]);

  const panelStyle = useAnimatedStyle(() => {
    const place = {
      progress: progress.get(),
      drag: drag.get(),
      height: height.get() || windowHeight,
      lift: avoidKeyboard ? liftAboveKeyboard(keyboard.get(), focusedBox.get()) : 0,
    };
    return {
      opacity: height.get() > 0 ? 1 : 0,
      transform: [{ translateY: sheetOffset(place) }],
    };
  });
  const scrimStyle = useAnimatedStyle(() => ({
    opacity: scrimOpacity({ progress: progress.get(), drag: drag.get(), height: height.get() }),
  }));

  const isBodyAtTop = useSharedValue(true);
  const [sheetDrag] = useState(() => ({
    setBodyAtTop: (isAtTop: boolean) => isBodyAtTop.set(isAtTop),
  }));
  const touch = useSharedValue({ x: 0, y: 0, panelTop: 0 });
  const isDragged = useSharedValue(false);
  const isDismissing = useSharedValue(false);
  const pan = Gesture.Pan()
    .manualActivation(true)
    .onTouchesDown(({ allTouches: [first], numberOfTouches }) => {
      'worklet';
      if (!first || numberOfTouches > 1) return;
      touch.set({ x: first.absoluteX, y: first.absoluteY, panelTop: first.absoluteY - first.y });
    })
    .onTouchesMove(({ allTouches: [first], state }, manager) => {
      'worklet';
      if (!first || state !== State.BEGAN || isDismissing.get()) return;
      const { x, y, panelTop } = touch.get();
      const isDrag = shouldClaimSheetDrag({
        startPageY: y,
        panelTopPageY: panelTop,
        dx: first.absoluteX - x,
        dy: first.absoluteY - y,
        bodyAtTop: isBodyAtTop.get(),
        dragEnabled: dragToDismiss,
      });
      if (isDrag) manager.activate();
    })
    .onStart(() => {
      'worklet';
      isDragged.set(true);
    })
    .onUpdate(({ absoluteY }) => {
      'worklet';
      drag.set(clampSheetDrag(absoluteY - touch.get().y));
    })
    .onEnd(({ absoluteY, velocityY }) => {
      'worklet';
      isDragged.set(false);
      const dy = absoluteY - touch.get().y;
      if (!shouldDismissSheet({ dy, vy: velocityY / 1000, sheetHeightPx: height.get() })) {
        drag.set(withSpring(0, SETTLE));
        return;
      }
      isDismissing.set(true);
      const outOfSight = Math.max(1, height.get() + (avoidKeyboard ? keyboard.get() : 0));
      const duration = isMotionReduced ? 0 : SHEET_DRAG_DISMISS_MS;
      drag.set(
        withTiming(outOfSight, { ...DISMISS, duration }, (isOver) => {
          'worklet';
          isDismissing.set(false);
          if (isOver) scheduleOnRN(askToClose);
        }),
      );
    });

  const [holdBack] = useState(() => (view: View | null) => {
    panel.current = view;
    return view ? holdBrowserBack(view, isDragged.get) : undefined;
  });

  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="none"
      onRequestClose={onClose}
    >
      {/* On the phone this window lies outside the app's own gesture root. */}
      <GestureHandlerRootView style={styles.window}>
        {/* Not the root itself: on the phone that would take touches all the same. */}
        <View collapsable={false} style={[styles.window, !isReadable && styles.deaf]}>
          {/* Before the scrim, so that the focus enters the sheet and not the way out of it. */}
          <Animated.View onLayout={measure} style={[styles.sheet, panelStyle]}>
            <GestureDetector gesture={pan}>
              <View ref={holdBack} collapsable={false} onFocus={keepBoxInView} style={styles.panel}>
                {/* Where a browser puts the focus: behind the title nobody would hear that. */}
                <View tabIndex={-1} style={styles.start} />
                <SheetDragContext value={sheetDrag}>
                  <TextSizeCap value={undefined}>
                    <ReloadScope>{children}</ReloadScope>
                  </TextSizeCap>
                </SheetDragContext>
              </View>
            </GestureDetector>
            <View style={styles.underKeyboard} />
          </Animated.View>
          <Animated.View style={[styles.scrim, scrimStyle]}>
            <Pressable role="button" aria-label="Close" onPress={onClose} style={styles.beside} />
          </Animated.View>
          <Toast />
        </View>
      </GestureHandlerRootView>
    </Modal>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1 },
  // Itself it takes them: in a browser they would reach the page beneath.
  deaf: { pointerEvents: 'box-only' },
  sheet: { position: 'absolute', left: 0, right: 0, bottom: 0, zIndex: 1 },
  panel: {
    backgroundColor: qel.card,
    borderTopLeftRadius: 14,
    borderTopRightRadius: 14,
    overflow: 'hidden',
  },
  start: { position: 'absolute', outlineWidth: 0 },
  // The panel's colour goes on below it, where a raised sheet would show the scrim.
  underKeyboard: {
    position: 'absolute',
    top: '100%',
    left: 0,
    right: 0,
    height: 600,
    backgroundColor: qel.card,
  },
  // A ring around the whole window would say nothing.
  beside: { flex: 1, outlineWidth: 0 },
  scrim: { position: 'absolute', inset: 0, backgroundColor: '#000000' },
});
