/** Of every drawing without room for something below its plot. */
export const ILLUSTRATION_HEIGHT = 150;

export const PLOT_TOP = 10;
export const PLOT_BOTTOM = ILLUSTRATION_HEIGHT - 8;

/** `x` is a share of the plot's width. */
export interface PathPoint {
  x: number;
  price: number;
}

export interface IllustrationMarker {
  key: string;
  pt: PathPoint;
  kind: 'current' | 'stop' | 'limit';
  label: string;
  /** From the marker's centre to the left top corner of its label. */
  dx: number;
  dy: number;
}

/** Only what is drawn on the price line that a text names is told apart by the colour of its label. */
export interface TonedMarker extends IllustrationMarker {
  labelTone: 'text' | 'accent';
}

interface PlotRoom {
  left: number;
  rightMargin: number;
  /** The values at the upper and the lower edge. */
  highest: number;
  lowest: number;
}

export interface Plot {
  left: number;
  right: number;
  x: (share: number) => number;
  y: (value: number) => number;
}

/** Where things lie in a box of this width. A box too narrow for its margins has a plot all the same. */
export function plotIn(boxWidth: number, { left, rightMargin, highest, lowest }: PlotRoom): Plot {
  const width = Math.max(1, boxWidth - left - rightMargin);
  const height = PLOT_BOTTOM - PLOT_TOP;
  return {
    left,
    right: left + width,
    x: (share) => left + share * width,
    y: (value) => PLOT_TOP + ((highest - value) / (highest - lowest)) * height,
  };
}

/** A path as a polyline takes it. */
export function pointsOf(path: readonly PathPoint[], { x, y }: Plot): string {
  return path.map((point) => `${x(point.x).toFixed(1)},${y(point.price).toFixed(1)}`).join(' ');
}

export const pathOf = (...points: (readonly [x: number, price: number])[]): PathPoint[] =>
  points.map(([x, price]) => ({ x, price }));
