import { useReanimatedKeyboardAnimation } from 'react-native-keyboard-controller';
import { useDerivedValue } from 'react-native-reanimated';
import type { UseKeyboardHeight } from './keyboardHeight.types';

/** Needs the keyboard's provider around the app. */
export const useKeyboardHeight: UseKeyboardHeight = () => {
  const { height } = useReanimatedKeyboardAnimation();
  return useDerivedValue(() => Math.abs(height.get()));
};
