import { NavigationContext } from 'expo-router/react-navigation';
import { useContext, useState } from 'react';
import { createScreenGate, type ScreenGate } from './screenGate';
import { useScreenFocusChange } from './useScreenFocusChange';

/** One gate for as long as the screen is there, open while it is in front. */
export function useScreenFocusGate(): ScreenGate {
  const navigation = useContext(NavigationContext);
  const [gate] = useState(() => createScreenGate(navigation?.isFocused() ?? true));
  useScreenFocusChange(gate.set);
  return gate;
}
