import type { IllustratedSide } from '../drawings/limitPaths';

export interface ExplainerPageProps {
  /** Of its drawings. */
  width: number;
  /** The side it starts on, where it tells the two apart. */
  side: IllustratedSide;
}
