import type { View } from 'react-native';

export interface Edges {
  top: number;
  bottom: number;
  left: number;
  right: number;
}

/** Tells where a view stands in the window, in points. Of no view nothing is told. */
export type MeasureEdges = (
  view: Pick<View, 'measure' | 'measureInWindow'> | null,
  onMeasured: (edges: Edges) => void,
) => void;
