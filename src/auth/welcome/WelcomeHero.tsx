/*
 * Lays out the brand, a tagline and the animated scene in whatever height is left to it. Each part
 * reports its height through onLayout, welcomeHeroFit turns the four heights into a top margin, a
 * yes or no for the tagline and a scene height, and the next render applies them. That render may
 * change the layout and bring new measurements, so the loop has to settle by itself. A single
 * entrance value fades all three parts in.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View, type LayoutChangeEvent } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { appState } from '@/platform/appState';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { MeshScene } from './MeshScene';
import { welcomeHeroFit, type HeroHeights } from './welcomeHeroFit';

const ENTRANCE_MS = 600;
const RISE = 10;

/** The upper part of the sign-in page. It fits itself to the room that the controls leave. */
export function WelcomeHero() {
  const { t } = useTranslation('qel');
  const { width } = useWindowDimensions();
  // The scene is unmounted while the app is not active, which cancels its endless animations.
  const isInFront = useSyncExternalStore(appState.subscribe, appState.isActive);
  // Zero means not measured yet. Until hero, logo and tagline have heights, welcomeHeroFit answers
  // with the full top margin and a tagline that fits.
  const [heights, setHeights] = useState<HeroHeights>({ heroH: 0, logoH: 0, tagH: 0, slotH: 0 });
  const { brandTop, taglineFits, sceneH } = welcomeHeroFit(heights);

  const measure = (part: keyof HeroHeights) => (event: LayoutChangeEvent) => {
    const height = Math.round(event.nativeEvent.layout.height);
    // An unchanged height returns the same object, so React has nothing new to render and the
    // measuring comes to rest. Rounding keeps fractions from counting as a change.
    setHeights((known) => (known[part] === height ? known : { ...known, [part]: height }));
  };

  const entrance = useSharedValue(0);
  useEffect(() => {
    entrance.set(withTiming(1, { duration: ENTRANCE_MS, easing: Easing.out(Easing.cubic) }));
  }, [entrance]);
  // Starts 10 points low and ends in place. A transform leaves the layout alone, so the entrance
  // does not disturb the measured heights.
  const rising = useAnimatedStyle(() => ({
    opacity: entrance.get(),
    transform: [{ translateY: RISE * (1 - entrance.get()) }],
  }));
  const appearing = useAnimatedStyle(() => ({ opacity: entrance.get() }));

  return (
    <View onLayout={measure('heroH')} style={styles.hero}>
      <Animated.View style={[{ marginTop: brandTop }, rising]}>
        <View onLayout={measure('logoH')} style={styles.brand}>
          <Ionicons name="flash" size={34} color={qel.accent} />
          <QText size={40} weight="semi" style={styles.wordmark}>
            VORLO
          </QText>
        </View>
      </Animated.View>
      {/* Without room it stays measured, so that it comes back when there is some. */}
      <View
        onLayout={measure('tagH')}
        aria-hidden={!taglineFits}
        style={!taglineFits && styles.unseen}
      >
        <Animated.View style={[styles.tagline, rising]}>
          <QText size={21} weight="semi" style={styles.lines}>
            {t('hero.line1Pre')}
            <QText size={21} weight="semi" color={qel.accent}>
              {t('hero.line1Accent')}
            </QText>
            {t('hero.line1Post')}
          </QText>
          <QText size={15} color={qel.sub}>
            {t('hero.sub')}
          </QText>
        </Animated.View>
      </View>
      <View onLayout={measure('slotH')} style={styles.slot}>
        {sceneH > 0 && isInFront && (
          <Animated.View style={appearing}>
            <MeshScene width={width} height={sceneH} />
          </Animated.View>
        )}
      </View>
    </View>
  );
}

/**
 * The hero reaches 20 points beyond its parent's content on both sides, and the tagline takes them
 * back as padding. "unseen" lifts the tagline out of the flow: it frees its room for the others,
 * but still has a height to report at the same width.
 */
const styles = StyleSheet.create({
  hero: { flex: 1, overflow: 'hidden', marginHorizontal: -20 },
  brand: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  wordmark: { letterSpacing: 2 },
  tagline: { paddingTop: 28, paddingHorizontal: 20, alignItems: 'center', gap: 6 },
  unseen: { position: 'absolute', left: 0, right: 0, opacity: 0, pointerEvents: 'none' },
  lines: { lineHeight: 30, textAlign: 'center' },
  slot: { flex: 1, justifyContent: 'center' },
});
