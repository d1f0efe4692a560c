import type { BottomTabBarButtonProps } from 'expo-router/js-tabs';
import { Pressable } from 'react-native';
import { attempt } from '@/core/attempt';
import { haptics } from '@/platform/haptics';
import { hasJustLeftPages } from '@/ui/frame/leavePages';

/**
 * A tab without the ripple, and with a tick when the tab changes. Without its address too: a
 * browser would load the whole app anew for it.
 */
export function QelTabButton({ onPress, ref: _ref, href: _href, ...tab }: BottomTabBarButtonProps) {
  return (
    <Pressable
      {...tab}
      android_ripple={null}
      onPress={(event) => {
        if (hasJustLeftPages()) return;
        if (!tab['aria-selected']) attempt(haptics.select);
        onPress?.(event);
      }}
    />
  );
}
