import { useEffect, useMemo, useState, type ReactNode } from 'react';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  Easing,
  interpolate,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { backKey } from '@/platform/backKey';
import { holdBrowserBack } from '@/platform/browserTouch';
import { useKeyboardHeight } from '@/platform/keyboardHeight';
import { useWindowHeight } from '@/platform/windowHeight';
import { useDelayedFlag } from '../loading/useDelayedFlag';
import { SECOND_TAP_MS } from '../secondTap';
import { colors, hairlineWidth, radii, spacing } from '../tokens';
import { useReduceMotion } from '../useReduceMotion';
import { useStableCallback } from '../useStableCallback';
import { SHEET_RISE_MS, sheetFallMs } from './sheetPull';
import { SheetDragContext, type SheetDrag } from './useSheetDrag';
import { useSheetPull } from './useSheetPull';

export interface SheetProps {
  open: boolean;
  /** The sheet asks; its owner closes it by setting `open` to false, or keeps it. */
  onClose: () => void;
  /** What readers call the panel. */
  label?: string;
  /** Draws the bar. The panel's top can be pulled without it too. */
  grabber?: boolean;
  /** Of a fixed height that its content fills. A keyboard does not lift it. */
  tall?: boolean;
  /** The content outlives the closing, with its state. */
  keepMounted?: boolean;
  children?: ReactNode;
}

// Reduced motion is asked for when a slide starts: the library knows only the setting at start-up.
const SLIDE = { easing: Easing.out(Easing.cubic), reduceMotion: ReduceMotion.Never };
const SCRIM_OPACITY = 0.92;
const GRAB_HEIGHT = 44;

/**
 * The bottom sheet of the base screens. It is drawn inside the screen, so its place is at the end of
 * that. The main tab family has `SheetModal`.
 */
export function Sheet({
  open,
  onClose,
  label,
  grabber = true,
  tall = false,
  keepMounted = true,
  children,
}: SheetProps) {
  // "empty" is the first frame of a slide, which new content would hold up.
  const [drawn, setDrawn] = useState<'nothing' | 'empty' | 'all' | 'out of sight'>(
    open ? 'all' : 'nothing',
  );
  if (open && drawn === 'nothing') setDrawn('empty');
  if (open && drawn === 'out of sight') setDrawn('all');
  useEffect(() => {
    if (drawn !== 'empty') return undefined;
    // The sheet may have left by then.
    const frame = requestAnimationFrame(() => setDrawn((now) => (now === 'empty' ? 'all' : now)));
    return () => cancelAnimationFrame(frame);
  }, [drawn]);

  const isReadable = useDelayedFlag(open, SECOND_TAP_MS);
  const isMotionReduced = useReduceMotion();
  const windowHeight = useWindowHeight();
  const { bottom } = useSafeAreaInsets();
  const keyboard = useKeyboardHeight();
  /** How far the panel is below its place. */
  const offset = useSharedValue(windowHeight);
  /** Of the finger that has asked to close. */
  const releaseSpeed = useSharedValue(0);

  const onLeft = useStableCallback(() => {
    if (!open) setDrawn(keepMounted ? 'out of sight' : 'nothing');
  });
  const slide = useStableCallback(() => {
    if (open) {
      offset.set(withTiming(0, { ...SLIDE, duration: isMotionReduced ? 0 : SHEET_RISE_MS }));
      return;
    }
    if (drawn === 'nothing') return;
    Keyboard.dismiss();
    const fallMs = sheetFallMs(releaseSpeed.get(), Math.max(1, windowHeight - offset.get()));
    releaseSpeed.set(0);
    offset.set(
      withTiming(windowHeight, { ...SLIDE, duration: isMotionReduced ? 0 : fallMs }, (isOver) => {
        'worklet';
        if (isOver) scheduleOnRN(onLeft);
      }),
    );
  });
  useEffect(slide, [open, slide]);

  const askToClose = useStableCallback(() => {
    if (open) onClose();
  });
  useEffect(() => (open ? backKey.take(askToClose) : undefined), [open, askToClose]);
  const dismissKeyboard = useStableCallback(() => Keyboard.dismiss());
  const isAtTop = useSharedValue(false);
  const isPulled = useSharedValue(false);
  const pull = useSheetPull({
    grabHeight: grabber ? GRAB_HEIGHT : spacing.xl,
    isAtTop,
    keyboard,
    offset,
    releaseSpeed,
    isPulled,
    onAsk: askToClose,
    onKeyboard: dismissKeyboard,
  });

  const drag = useMemo<SheetDrag>(
    () => ({ setBodyAtTop: (isTop) => isAtTop.set(isTop), isFixed: tall }),
    [isAtTop, tall],
  );
  const [holdBack] = useState(
    () => (view: View | null) => (view ? holdBrowserBack(view, isPulled.get) : undefined),
  );

  const place = useAnimatedStyle(() => ({
    transform: [{ translateY: offset.get() - (tall ? 0 : keyboard.get()) }],
  }));
  const scrim = useAnimatedStyle(() => ({
    opacity: interpolate(offset.get(), [0, windowHeight], [SCRIM_OPACITY, 0], 'clamp'),
  }));

  if (drawn === 'nothing') return null;
  return (
    <View
      style={[
        styles.overlay,
        !isReadable && styles.deaf,
        !open && drawn === 'out of sight' && styles.out,
      ]}
    >
      {/* Before the way out of it, so that readers come to it first. */}
      <Animated.View
        role="dialog"
        aria-modal
        aria-label={label}
        style={[
          styles.panel,
          {
            maxHeight: 0.92 * windowHeight,
            paddingBottom: Math.max(spacing.xl, bottom + spacing.md),
          },
          tall && { height: 0.88 * windowHeight },
          place,
        ]}
      >
        <GestureDetector gesture={pull}>
          <View ref={holdBack} collapsable={false} style={[styles.body, tall && styles.filling]}>
            <View style={grabber ? styles.grabZone : styles.bareZone}>
              {grabber && <View style={styles.grabber} />}
            </View>
            <SheetDragContext value={drag}>{drawn !== 'empty' && children}</SheetDragContext>
          </View>
        </GestureDetector>
      </Animated.View>
      <Animated.View style={[styles.scrim, scrim]} />
      <Pressable
        role="button"
        aria-label="Close sheet"
        onPress={() => (keyboard.get() > 0 ? Keyboard.dismiss() : onClose())}
        style={styles.beside}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { position: 'absolute', inset: 0, zIndex: 100, overflow: 'hidden' },
  // Touches end here until it has risen, and until it has left: the second of two quick taps on
  // "Save" was not meant for the page beneath.
  deaf: { pointerEvents: 'box-only' },
  out: { display: 'none' },
  panel: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    zIndex: 1,
    backgroundColor: colors.bg.overlay,
    borderTopLeftRadius: radii.sheet,
    borderTopRightRadius: radii.sheet,
    borderWidth: hairlineWidth,
    borderColor: colors.border.hairline,
  },
  body: { flexShrink: 1 },
  filling: { flexGrow: 1 },
  grabZone: { height: GRAB_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  bareZone: { height: spacing.xl },
  grabber: {
    width: 36,
    height: 4,
    borderRadius: radii.pill,
    backgroundColor: colors.text.muted,
  },
  scrim: {
    position: 'absolute',
    inset: 0,
    backgroundColor: colors.bg.base,
    pointerEvents: 'none',
  },
  beside: { position: 'absolute', inset: 0, outlineWidth: 0 },
});
