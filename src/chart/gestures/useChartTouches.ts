import { useEffect, useState } from 'react';
import type { GestureResponderEvent, View } from 'react-native';
import { holdBrowserBack } from '@/platform/browserTouch';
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
  const gestures = createChartGestures(target);
  const { end, isActive } = gestures;
  const touches = {
    // While a gesture lasts, a browser would scroll the page by the same finger.
    ref: (view: View | null) => (view ? holdBrowserBack(view, isActive, 'pan-y') : undefined),
    onStartShouldSetResponderCapture(event: GestureResponderEvent) {
      gestures.start(fingersOf(event));
      return false;
    },
    onMoveShouldSetResponder: (event: GestureResponderEvent) => gestures.claims(fingersOf(event)),
    onMoveShouldSetResponderCapture: isActive,
    onResponderMove: (event: GestureResponderEvent) => gestures.move(fingersOf(event)),
    onResponderTerminationRequest: () => !isActive(),
    onResponderRelease: end,
    onResponderTerminate: end,
    onTouchEnd: end,
    onTouchCancel: end,
    // A mouse that is let go tells nothing else.
    onPointerUp: end,
  };
  return { touches, leave: gestures.leave };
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
