import type { View } from 'react-native';

/**
 * A browser would also scroll or click by the touch that drags a view. Keeps it from that while
 * `isDragged` says so; the answer ends it.
 */
export type HoldBrowserBack = (view: View, isDragged: () => boolean) => () => void;
