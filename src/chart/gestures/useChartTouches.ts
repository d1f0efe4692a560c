import { useEffect, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { drawingTouches } from '@/ui/controls/drawingTouches';
import { useStableCallback } from '@/ui/useStableCallback';
import { createChartGestures, type Finger, type GestureTarget } from './chartGestures';

/**
 * The touch handlers of the chart's frame. `leave` is for a button that stands on it: told of a touch
 * that begins there.
 */
export function useChartTouches(target: GestureTarget) {
  const newest: GestureTarget = {
    model: useStableCallback(target.model),
    show: useStableCallback(target.show),
    setCrosshair: useStableCallback(target.setCrosshair),
    onInteracting: useStableCallback(target.onInteracting),
    keepsCrosshair: useStableCallback(target.keepsCrosshair),
  };
  const [handlers] = useState(() => createHandlers(newest));
  useEffect(() => handlers.touches.onTouchEnd, [handlers]);
  return handlers;
}

function createHandlers(target: GestureTarget) {
  const { isActive, start, passed, claims, move, end, leave } = createChartGestures(target);
  const touches = drawingTouches({
    isActive,
    start: (event) => start(fingersOf(event)),
    claims: (event) => claims(fingersOf(event)),
    move: (event) => move(fingersOf(event)),
    end,
  });
  const onTouchMove = ({ nativeEvent }: GestureResponderEvent) => {
    // In a browser this is no array, but the browser's own list.
    const first = nativeEvent.touches[0];
    if (first) passed(first);
  };
  return { touches: { ...touches, onTouchMove }, leave };
}

/** Those on the chart: another one may rest elsewhere on the screen. */
const fingersOf = ({ nativeEvent }: GestureResponderEvent): Finger[] =>
  nativeEvent.touches
    .filter(({ target }) => target === nativeEvent.target)
    .map(({ locationX, locationY, pageX, pageY }) => ({
      x: locationX,
      y: locationY,
      pageX,
      pageY,
    }));
