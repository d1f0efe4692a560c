import { useEffect, useState } from 'react';
import type { GestureResponderEvent, View } from 'react-native';
import { holdBrowserBack } from '@/platform/browserTouch';
import { useStableCallback } from '@/ui/useStableCallback';
import { createDepthHold } from './depthHold';

/** The touch handlers of the drawing, and where a resting finger is on it. */
export function useDepthTouches(onActive: (isActive: boolean) => void) {
  const [x, setX] = useState<number | null>(null);
  const tell = useStableCallback(onActive);
  const [{ touches, end }] = useState(() => createTouches(tell, setX));
  // A view that goes under a finger would leave the page held.
  useEffect(() => end, [end]);
  return { x, touches };
}

function createTouches(
  onActive: (isActive: boolean) => void,
  onSelect: (x: number | null) => void,
) {
  const { start, move, end, isActive } = createDepthHold({ onActive, onSelect });
  const touches = {
    // While it selects, a browser would scroll the page by the same finger.
    ref: (view: View | null) => (view ? holdBrowserBack(view, isActive, 'pan-y') : undefined),
    onStartShouldSetResponderCapture(event: GestureResponderEvent) {
      start(spotOf(event));
      return false;
    },
    onMoveShouldSetResponderCapture(event: GestureResponderEvent) {
      move(spotOf(event));
      return isActive();
    },
    onResponderMove: (event: GestureResponderEvent) => move(spotOf(event)),
    onResponderTerminationRequest: () => !isActive(),
    onResponderRelease: end,
    onResponderTerminate: end,
    onTouchEnd: end,
    onTouchCancel: end,
    // A mouse that is let go tells nothing else.
    onPointerUp: end,
  };
  return { touches, end };
}

const spotOf = ({ nativeEvent: { locationX, pageY } }: GestureResponderEvent) => ({
  x: locationX,
  y: pageY,
});
