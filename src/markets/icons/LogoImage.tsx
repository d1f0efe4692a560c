import { useEffect, useState } from 'react';
import { Image, StyleSheet, type ImageSourcePropType } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { fadeTo } from '@/ui/loading/fade';
import { colors } from '@/ui/tokens';
import { useStableCallback } from '@/ui/useStableCallback';
import { LogoCircle, LogoLetter } from './LogoCircle';

/** An image host that says nothing for so long counts as gone. */
export const PNG_SILENCE_FALLBACK_MS = 5000;
const FADE_MS = 160;

/** In this run of the app: these are drawn at once when a row comes back. */
const loadedSources = new Set<unknown>();

interface LogoImageProps {
  symbol: string;
  size: number;
  /** One that comes with the app, or the address of one that does not. */
  source: ImageSourcePropType | string;
  onFail: () => void;
}

export function LogoImage({ symbol, size, source, onFail }: LogoImageProps) {
  const isRemote = typeof source === 'string' && source.startsWith('http');
  const [wasLoaded] = useState(() => loadedSources.has(source));
  const [isLoaded, setIsLoaded] = useState(wasLoaded);
  const opacity = useSharedValue(wasLoaded ? 1 : 0);
  const plate = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  const fail = useStableCallback(onFail);
  useEffect(() => {
    if (!isRemote || isLoaded) return undefined;
    const silence = sureTimeout(fail, PNG_SILENCE_FALLBACK_MS);
    return () => clearSure(silence);
  }, [isRemote, isLoaded, fail]);

  function show() {
    loadedSources.add(source);
    setIsLoaded(true);
    if (!wasLoaded) opacity.set(fadeTo(1, FADE_MS));
  }

  return (
    <LogoCircle size={size} label={`${symbol} logo`}>
      {isRemote && !isLoaded && <LogoLetter symbol={symbol} size={size} />}
      <Animated.View style={[styles.plate, plate]}>
        <Image
          source={typeof source === 'string' ? { uri: source } : source}
          resizeMode="contain"
          onLoad={show}
          onError={onFail}
          style={{ width: size, height: size }}
        />
      </Animated.View>
    </LogoCircle>
  );
}

const styles = StyleSheet.create({
  plate: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.bg.iconPlate,
  },
});
