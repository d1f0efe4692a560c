import type { DepthPoint } from './depthModel';

interface StepPathOptions {
  x: (price: number) => number;
  y: (cum: number) => number;
  /** The curve goes on to here at the height of its last point. */
  endX?: number;
  /** With it the path is an area that stands on this line. */
  baseY?: number;
}

/** The curve of one side, whose points come from the best price outward. */
export function stepPath(
  points: readonly DepthPoint[],
  { x, y, endX, baseY }: StepPathOptions,
): string {
  const [first] = points;
  const last = points.at(-1);
  if (!first || !last) return '';
  const at = (left: number, top: number) => `${left.toFixed(1)},${top.toFixed(1)}`;
  const path = [`M${at(x(first.price), y(first.cum))}`];
  points.slice(1).forEach(({ price, cum }, index) => {
    // Up to the next price there is no more to be had than at the last one.
    path.push(`L${at(x(price), y(points[index]!.cum))}`, `L${at(x(price), y(cum))}`);
  });
  if (endX !== undefined) path.push(`L${at(endX, y(last.cum))}`);
  if (baseY !== undefined) {
    path.push(`L${at(endX ?? x(last.price), baseY)}`, `L${at(x(first.price), baseY)}`, 'Z');
  }
  return path.join(' ');
}
