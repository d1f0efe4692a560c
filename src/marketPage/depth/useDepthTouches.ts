import { useEffect, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { drawingTouches } from '@/ui/controls/drawingTouches';
import { createFingerHold } from '@/ui/controls/fingerHold';
import { useStableCallback } from '@/ui/useStableCallback';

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
  const { start, move, end, isActive } = createFingerHold({
    onActive,
    onSelect: (at) => onSelect(at && at.x),
  });
  const touches = drawingTouches({
    isActive,
    start: (event) => start(spotOf(event)),
    claims(event) {
      move(spotOf(event));
      return isActive();
    },
    move: (event) => move(spotOf(event)),
    end,
  });
  return { touches, end };
}

const spotOf = ({ nativeEvent: { locationX, pageY } }: GestureResponderEvent) => ({
  x: locationX,
  y: pageY,
});
