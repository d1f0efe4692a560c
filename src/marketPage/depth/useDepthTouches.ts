import { useEffect, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { drawingTouches } from '@/ui/controls/drawingTouches';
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
