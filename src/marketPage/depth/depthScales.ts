import type { DepthModel } from './depthModel';

export const DEPTH_PLOT_HEIGHT_PX = 290;
const CURVE_HEIGHT_PX = 266;
/** Under a curve of 0. */
const FOOT_PX = 4;

/** Where prices and amounts lie on the drawing. */
export function depthScales({ lo, hi, max }: DepthModel, width: number) {
  return {
    x: (price: number) => ((price - lo) / (hi - lo)) * width,
    y: (cum: number) => DEPTH_PLOT_HEIGHT_PX - (cum / max) * CURVE_HEIGHT_PX - FOOT_PX,
  };
}
