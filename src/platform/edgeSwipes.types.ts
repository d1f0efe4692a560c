import type { ViewProps } from 'react-native';

/** For a view that can be dragged from the edge of the screen. */
export type KeepsEdgeSwipes = Pick<ViewProps, 'nativeID'>;
