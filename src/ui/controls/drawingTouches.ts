import type { GestureResponderEvent, View } from 'react-native';
import { holdBrowserBack } from '@/platform/browserTouch';

interface DrawingGesture {
  /** While it is, the page must not scroll by the same finger. */
  isActive: () => boolean;
  start: (event: GestureResponderEvent) => void;
  /** Whether this move is the drawing's, while nobody has it yet. */
  claims: (event: GestureResponderEvent) => boolean;
  move: (event: GestureResponderEvent) => void;
  /** May be told more than once. */
  end: () => void;
}

/** The touch handlers of a drawing on a page that scrolls. */
export const drawingTouches = ({ isActive, start, claims, move, end }: DrawingGesture) => ({
  ref: (view: View | null) => (view ? holdBrowserBack(view, isActive, 'pan-y') : undefined),
  onStartShouldSetResponderCapture(event: GestureResponderEvent) {
    start(event);
    return false;
  },
  onMoveShouldSetResponder: claims,
  onMoveShouldSetResponderCapture: isActive,
  // A phone's scroll view takes the finger back otherwise, once it strays up or down.
  onResponderGrant: () => true,
  onResponderMove: move,
  onResponderTerminationRequest: () => !isActive(),
  onResponderRelease: end,
  onResponderTerminate: end,
  onTouchEnd: end,
  onTouchCancel: end,
  // A mouse that is let go tells nothing else.
  onPointerUp: end,
});
