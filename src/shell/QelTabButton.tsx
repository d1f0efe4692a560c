import type { BottomTabBarButtonProps } from 'expo-router/js-tabs';
import { useState } from 'react';
import { Pressable } from 'react-native';
import { attempt } from '@/core/attempt';
import { clock } from '@/platform/clock';
import { haptics } from '@/platform/haptics';
import { hasJustLeftPages } from '@/ui/frame/leavePages';

/**
 * A tab without the ripple, and with a tick when the tab changes. Without its address too: a
 * browser would load the whole app anew for it.
 */
export function QelTabButton({ onPress, ref: _ref, href: _href, ...tab }: BottomTabBarButtonProps) {
  const [madeAt] = useState(() => clock.monotonic());
  return (
    <Pressable
      {...tab}
      android_ripple={null}
      onPress={(event) => {
        if (hasJustLeftPages(madeAt)) return;
        if (!tab['aria-selected']) attempt(haptics.select);
        onPress?.(event);
      }}
    />
  );
}
