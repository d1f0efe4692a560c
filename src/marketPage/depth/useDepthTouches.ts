import { useEffect, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { fingerHoldTouches } from '@/ui/controls/fingerHold';
import { useStableCallback } from '@/ui/useStableCallback';

/** The touch handlers of the drawing, and where a resting finger is on it. */
export function useDepthTouches(onActive: (isActive: boolean) => void) {
  const [x, setX] = useState<number | null>(null);
  const tell = useStableCallback(onActive);
  const [{ touches, end }] = useState(() =>
    fingerHoldTouches(spotOf, { onActive: tell, onSelect: (at) => setX(at && at.x) }),
  );
  // A view that goes under a finger would leave the page held.
  useEffect(() => end, [end]);
  return { x, touches };
}

const spotOf = ({ nativeEvent: { locationX, pageY } }: GestureResponderEvent) => ({
  x: locationX,
  y: pageY,
});
