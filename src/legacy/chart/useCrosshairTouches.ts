import { useEffect, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { fingerHoldTouches } from '@/ui/controls/fingerHold';
import { useStableCallback } from '@/ui/useStableCallback';

interface Place {
  x: number;
  y: number;
}

/** Touch handlers: a finger that rests owns the crosshair, one that moves at once the page. */
export function useCrosshairTouches(onCross: (place: Place | null) => void) {
  const tell = useStableCallback(onCross);
  const [{ touches, end }] = useState(() =>
    fingerHoldTouches(spotOf, { onSelect: (at) => tell(at && { x: at.x, y: at.top }) }),
  );
  useEffect(() => end, [end]);
  return touches;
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
