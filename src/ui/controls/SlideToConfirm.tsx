import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect, useReducer, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { keepsEdgeSwipes } from '@/platform/edgeSwipes';
import { QText } from '../QText';
import { qel } from '../tokens';
import { useStableCallback } from '../useStableCallback';
import { isSlidHome, slidShare, slideTravel, TRACK_INSET } from './slide';

const DRAG_SLOP_PX = 4;
const TO_END_MS = 120;
const BACK_TO_START = { stiffness: 470, damping: 30, mass: 1 };

export interface SlideToConfirmProps {
  label: string;
  /** Runs once. The knob waits at the end for as long as the owner is busy from that moment on. */
  onConfirm: () => void;
  busy?: boolean;
  disabled?: boolean;
  accessibilityLabel?: string;
  /** Of the track; the knob and the corners follow. */
  height?: number;
}

/** For what cannot be taken back: a tap is too little, only a drag to the end confirms. */
export function SlideToConfirm({
  label,
  onConfirm,
  busy = false,
  disabled = false,
  accessibilityLabel = label,
  height = 48,
}: SlideToConfirmProps) {
  const knob = height - 2 * TRACK_INSET;
  const isLocked = busy || disabled;

  const width = useSharedValue(0);
  /** Of the knob's way, which changes with the width of the track. */
  const share = useSharedValue(0);
  const isDragged = useSharedValue(false);
  const hasFired = useRef(false);
  const [firings, countFiring] = useReducer((count: number) => count + 1, 0);

  const fire = useStableCallback(() => {
    if (isLocked || hasFired.current) return;
    hasFired.current = true;
    share.set(withTiming(1, { duration: TO_END_MS }));
    countFiring();
    onConfirm();
  });
  const letGo = useStableCallback((dx: number) => {
    if (isSlidHome(dx, slideTravel(width.get(), height))) fire();
    if (!hasFired.current) share.set(withSpring(0, BACK_TO_START));
  });

  // Drawn together with what the confirmation changed at its owner: one that has gone to work is
  // busy by now. A timer could come before that, and the knob would spring back while money leaves.
  useEffect(() => {
    if (busy || !hasFired.current) return;
    hasFired.current = false;
    share.set(withSpring(0, BACK_TO_START));
  }, [firings, busy, share]);

  const startX = useSharedValue(0);
  const lock = useSharedValue(isLocked);
  useEffect(() => lock.set(isLocked), [isLocked, lock]);
  // Set up once: a new drawing must not disturb the drag.
  const [drag] = useState(() =>
    Gesture.Pan()
      .activeOffsetX([-DRAG_SLOP_PX, DRAG_SLOP_PX])
      .maxPointers(1)
      .onTouchesDown(({ allTouches: [first], numberOfTouches }, manager) => {
        'worklet';
        if (!first || numberOfTouches > 1) return;
        // Only the knob is taken hold of. It stands at the start: it is locked wherever else it is.
        if (lock.get() || first.x > height) manager.fail();
        else startX.set(first.absoluteX);
      })
      .onStart(() => {
        'worklet';
        isDragged.set(true);
      })
      .onUpdate(({ absoluteX }) => {
        'worklet';
        if (!lock.get()) {
          share.set(slidShare(absoluteX - startX.get(), slideTravel(width.get(), height)));
        }
      })
      .onEnd(({ absoluteX }, isReleased) => {
        'worklet';
        isDragged.set(false);
        // A drag that the system took away confirms nothing, however far it had come.
        scheduleOnRN(letGo, isReleased ? absoluteX - startX.get() : 0);
      }),
  );

  const knobPlace = useAnimatedStyle(() => ({
    transform: [{ translateX: share.get() * slideTravel(width.get(), height) }],
  }));
  const fillPlace = useAnimatedStyle(() => ({
    opacity: width.get() > 0 ? 1 : 0,
    transform: [{ translateX: (share.get() - 1) * slideTravel(width.get(), height) }],
  }));
  const labelLook = useAnimatedStyle(() => ({ opacity: isDragged.get() ? 0.3 : busy ? 1 : 0.55 }));

  const keys = {
    onKeyDown: (event: { nativeEvent: { key: string } }) => {
      if (event.nativeEvent.key === 'Enter') fire();
    },
    // In a browser a screen reader can only click. No pointer makes that click, and no tap is counted.
    onClick: ({ nativeEvent }: { nativeEvent: { detail?: number; pointerType?: string } }) => {
      if (nativeEvent.detail === 0 && !nativeEvent.pointerType) fire();
    },
  };
  return (
    // Around the track, not the knob: a browser drops moves that leave what a gesture stands on.
    <GestureDetector gesture={drag} touchAction="pan-y">
      <View
        {...keepsEdgeSwipes}
        collapsable={false}
        onLayout={({ nativeEvent }: LayoutChangeEvent) => width.set(nativeEvent.layout.width)}
        style={[styles.track, { height, borderRadius: height / 4 }, disabled && styles.disabled]}
      >
        <Animated.View style={[styles.fill, { borderRadius: height / 4 }, fillPlace]} />
        <Animated.View style={[styles.label, labelLook]}>
          <QText
            size={15}
            weight="med"
            // While busy it stands on the fill.
            color={busy ? qel.onAccent : qel.accent}
            numberOfLines={1}
          >
            {label}
          </QText>
        </Animated.View>
        <Animated.View style={knobPlace}>
          <View
            accessible
            role="button"
            aria-label={accessibilityLabel}
            aria-disabled={isLocked}
            aria-busy={busy}
            accessibilityActions={[{ name: 'activate', label: accessibilityLabel }]}
            onAccessibilityAction={fire}
            tabIndex={0}
            {...keys}
            style={[styles.knob, { width: knob, height: knob, borderRadius: height / 4 - 2 }]}
          >
            {busy ? (
              <ActivityIndicator size="small" color={qel.onAccent} />
            ) : (
              <Ionicons name="arrow-forward" size={22} color={qel.onAccent} />
            )}
          </View>
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  track: {
    justifyContent: 'center',
    paddingHorizontal: TRACK_INSET,
    backgroundColor: qel.accentBg,
    overflow: 'hidden',
  },
  disabled: { opacity: 0.4 },
  fill: { position: 'absolute', inset: 0, backgroundColor: qel.accent, pointerEvents: 'none' },
  label: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  knob: { alignItems: 'center', justifyContent: 'center', backgroundColor: qel.accent },
});
