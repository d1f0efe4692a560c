export type IllustratedDistribution = 'flat' | 'ascending' | 'descending' | 'random';

export const SCALED_ROOM = { left: 70, rightMargin: 42, highest: 1, lowest: 0 };
export const SCALED_ORDER_XS = [0.14, 0.31, 0.48, 0.65, 0.82] as const;

/** As shares of the plot's height, from the lowest price to the highest. */
export const SCALED_DOT_SIZES: { [Name in IllustratedDistribution]: readonly number[] } = {
  flat: [0.56, 0.56, 0.56, 0.56, 0.56],
  ascending: [0.3, 0.42, 0.56, 0.7, 0.84],
  descending: [0.84, 0.7, 0.56, 0.42, 0.3],
  random: [0.4, 0.62, 0.36, 0.72, 0.36],
};

export interface ScaledMarker {
  n: number;
  x: number;
  size: number;
  label?: 'first' | 'last';
  /** Below its dot, the label of the largest order would lie on the path. */
  labelAbove: boolean;
}

export function scaledMarkers(distribution: IllustratedDistribution): ScaledMarker[] {
  return SCALED_ORDER_XS.map((x, index) => {
    const label = index === 0 ? 'first' : index === SCALED_ORDER_XS.length - 1 ? 'last' : undefined;
    return {
      n: index + 1,
      x,
      size: SCALED_DOT_SIZES[distribution][index]!,
      label,
      labelAbove:
        (label === 'first' && distribution === 'descending') ||
        (label === 'last' && distribution === 'ascending'),
    };
  });
}
