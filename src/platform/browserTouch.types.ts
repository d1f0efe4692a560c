import type { View } from 'react-native';

/**
 * A browser would also scroll or click by the touch that drags a view. Keeps it from that while
 * `isDragged` says so; the answer ends it.
 *
 * @param scrolls the only direction in which the browser may begin to scroll by a touch on the view:
 * a swipe sideways may also lead it to its last page
 */
export type HoldBrowserBack = (
  view: View,
  isDragged: () => boolean,
  scrolls?: 'pan-y',
) => () => void;
