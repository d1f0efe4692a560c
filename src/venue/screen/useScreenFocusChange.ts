import { NavigationContext } from 'expo-router/react-navigation';
import { useContext, useEffectEvent, useLayoutEffect } from 'react';

/**
 * Tells at once, and then at each change, whether the screen is in front. Outside navigation it
 * always is. (The context itself is read: the library's hook would answer with the root there.)
 */
export function useScreenFocusChange(onChange: (focused: boolean) => void): void {
  const navigation = useContext(NavigationContext);
  const tell = useEffectEvent(onChange);
  useLayoutEffect(() => {
    tell(navigation?.isFocused() ?? true);
    const endings = [
      navigation?.addListener('focus', () => tell(true)),
      navigation?.addListener('blur', () => tell(false)),
    ];
    return () => endings.forEach((end) => end?.());
  }, [navigation]);
}
