import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { fadeTo } from '../loading/fade';
import { Text } from '../Text';
import { colors, fonts, hairlineWidth, radii, spacing } from '../tokens';
import { useStableCallback } from '../useStableCallback';
import { inFrontTimeout } from './inFrontTimeout';
import { useToast } from './toast';

const TOAST_FADE_OUT_MS = 200;
/** Above the bottom inset: clear of the tab bar. */
const BOTTOM_GAP = 76;

/** Draws the toast of the store. One stands above the screens, one in each open sheet and question. */
export function Toast() {
  const { message, title, placement, onPress, durationMs, hide } = useToast();
  const { top, bottom } = useSafeAreaInsets();
  const opacity = useSharedValue(0);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  const isFadingOut = useRef(false);
  /** Grows when a toast comes while the last one fades out, though it may say the same. */
  const [round, setRound] = useState(0);
  useEffect(
    () =>
      useToast.subscribe((next) => {
        if (isFadingOut.current && next.message !== null) setRound((count) => count + 1);
      }),
    [],
  );

  const onFadedOut = useStableCallback(() => {
    if (isFadingOut.current) hide();
  });
  useEffect(() => {
    isFadingOut.current = false;
    if (message === null) {
      opacity.set(0);
      return;
    }
    opacity.set(fadeTo(1));
    const fadeOut = () => {
      isFadingOut.current = true;
      const onEnd = (isOver?: boolean) => {
        'worklet';
        if (isOver) scheduleOnRN(onFadedOut);
      };
      opacity.set(fadeTo(0, TOAST_FADE_OUT_MS, onEnd));
    };
    return inFrontTimeout(fadeOut, durationMs);
  }, [message, title, durationMs, round, opacity, onFadedOut]);

  const place = placement === 'top' ? { top: top + spacing.sm } : { bottom: bottom + BOTTOM_GAP };
  const text = title ? (
    <>
      <Text style={styles.title}>{title}</Text>
      <Text variant="label" color={colors.text.primary}>
        {message}
      </Text>
    </>
  ) : (
    <Text style={styles.alone}>{message}</Text>
  );
  // The frame stays when the toast goes: a reader announces what changes in a region it knows.
  return (
    <View aria-live="polite" style={styles.region}>
      {message !== null && (
        <Animated.View style={[styles.place, place, !onPress && styles.untouchable, fading]}>
          {onPress ? (
            <Pressable
              role="button"
              onPress={() => {
                hide();
                onPress();
              }}
              style={styles.box}
            >
              {text}
            </Pressable>
          ) : (
            <View style={styles.box}>{text}</View>
          )}
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  region: { position: 'absolute', inset: 0, zIndex: 2, pointerEvents: 'box-none' },
  place: { position: 'absolute', left: spacing.gutter, right: spacing.gutter },
  box: {
    backgroundColor: colors.bg.overlay,
    borderColor: colors.border.hairline,
    borderWidth: hairlineWidth,
    borderRadius: radii.button,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
    gap: 2,
  },
  untouchable: { pointerEvents: 'none' },
  title: { fontFamily: fonts.body.semibold },
  alone: { textAlign: 'center' },
});
