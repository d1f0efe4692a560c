import { useEffect, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { drawingTouches } from '@/ui/controls/drawingTouches';
import { createFingerHold } from '@/ui/controls/fingerHold';
import { useStableCallback } from '@/ui/useStableCallback';

interface Place {
  x: number;
  y: number;
}

/** Touch handlers: a finger that rests owns the crosshair, one that moves at once the page. */
export function useCrosshairTouches(onCross: (place: Place | null) => void) {
  const tell = useStableCallback(onCross);
  const [{ touches, end }] = useState(() => createTouches(tell));
  useEffect(() => end, [end]);
  return touches;
}

function createTouches(onCross: (place: Place | null) => void) {
  const { start, move, end, isActive } = createFingerHold<Spot>({
    onSelect: (at) => onCross(at && { x: at.x, y: at.top }),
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

interface Spot extends Place {
  /** On the chart, while `y` is on the page: that one scrolls. */
  top: number;
}

const spotOf = ({ nativeEvent }: GestureResponderEvent): Spot => ({
  x: nativeEvent.locationX,
  y: nativeEvent.pageY,
  top: nativeEvent.locationY,
});
