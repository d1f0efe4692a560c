import { useEffect } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import type { UseKeyboardHeight } from './keyboardHeight.types';

/** A phone's browser lays its keyboard over the page and says what is left to see. */
export const useKeyboardHeight: UseKeyboardHeight = () => {
  const height = useSharedValue(0);
  useEffect(() => {
    const view = window.visualViewport;
    if (!view) return;
    const measure = () =>
      height.set(Math.max(0, window.innerHeight - view.height - view.offsetTop));
    measure();
    view.addEventListener('resize', measure);
    view.addEventListener('scroll', measure);
    return () => {
      view.removeEventListener('resize', measure);
      view.removeEventListener('scroll', measure);
    };
  }, [height]);
  return height;
};
