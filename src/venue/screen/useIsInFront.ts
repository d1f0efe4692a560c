import { useState } from 'react';
import { useScreenFocusChange } from './useScreenFocusChange';

/** Draws its owner whenever the screen comes to the front or leaves it. */
export function useIsInFront(): boolean {
  const [isInFront, setIsInFront] = useState(false);
  useScreenFocusChange(setIsInFront);
  return isInFront;
}
