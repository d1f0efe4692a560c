/**
 * Turns plotted points into SVG path strings, for a smooth line and for the area between that line
 * and a level. Both cut the points into runs at each null and draw them with the same curves, so
 * the edge of an area lies on its line. Points have to come in order of x.
 */
export interface PlottedPoint {
  x: number;
  y: number;
}

type Plotted = readonly (PlottedPoint | null)[];

/** A smooth line that never swings beyond its points. It is broken at gaps; one point is a dot. */
export const monotonePath = (points: Plotted): string =>
  runsOf(points)
    .map((run) => `M${at(run[0]!)}${run.length === 1 ? ` L${at(run[0]!)}` : curves(run)}`)
    .join(' ');

/** The area between the line and a level. */
export const areaPath = (points: Plotted, baseY: number): string =>
  runsOf(points)
    .filter((run) => run.length > 1)
    .map((run) => {
      const from = at({ x: run[0]!.x, y: baseY });
      const to = at({ x: run.at(-1)!.x, y: baseY });
      return `M${from} L${at(run[0]!)}${curves(run)} L${to} Z`;
    })
    .join(' ');

/**
 * Nulls at the ends or side by side leave empty runs, which are dropped here. The callers rely on
 * that when they read `run[0]!`.
 */
function runsOf(points: Plotted): PlottedPoint[][] {
  const runs: PlottedPoint[][] = [[]];
  for (const point of points) {
    if (point) runs.at(-1)!.push(point);
    else runs.push([]);
  }
  return runs.filter((run) => run.length > 0);
}

/**
 * Each step becomes a cubic Bézier whose control points lie a third of the width inside, along the
 * tangents. From (0,0) to (10,10) with tangents 1 and 0 they are (3.3,3.3) and (6.7,10.0).
 */
function curves(run: readonly PlottedPoint[]): string {
  const tangents = monotoneTangents(run);
  return run
    .slice(1)
    .map((end, i) => {
      const begin = run[i]!;
      const third = (end.x - begin.x) / 3;
      const leave = { x: begin.x + third, y: begin.y + tangents[i]! * third };
      const arrive = { x: end.x - third, y: end.y - tangents[i + 1]! * third };
      return ` C${at(leave)} ${at(arrive)} ${at(end)}`;
    })
    .join('');
}

/** After Fritsch and Carlson. */
function monotoneTangents(run: readonly PlottedPoint[]): number[] {
  const slopes = run.slice(1).map((end, i) => {
    const width = end.x - run[i]!.x;
    return width > 0 ? (end.y - run[i]!.y) / width : 0;
  });
  // An end point takes its only slope. Where the slopes on both sides differ in sign, or one is
  // flat, the tangent is 0, so the curve does not overshoot a peak.
  const tangents = run.map((_, i) => {
    const before = slopes[i - 1] ?? slopes[i]!;
    const after = slopes[i] ?? before;
    return before * after <= 0 ? 0 : (before + after) / 2;
  });
  // Tangents too steep for their step are scaled down. With slopes 1 and 9 the first step has
  // tangents 1 and 5: the steepness is 5.1, so both shrink by 3 / 5.1, to about 0.59 and 2.94.
  slopes.forEach((slope, i) => {
    const steepness =
      slope === 0 ? Infinity : Math.hypot(tangents[i]!, tangents[i + 1]!) / Math.abs(slope);
    if (steepness <= 3) return;
    tangents[i]! *= 3 / steepness;
    tangents[i + 1]! *= 3 / steepness;
  });
  return tangents;
}

const at = ({ x, y }: PlottedPoint): string => `${x.toFixed(1)},${y.toFixed(1)}`;
