/** The deepest fall from a peak, in percent. What was not above 0 has nothing to fall from. */
export function drawdownPct(points: readonly { y: number }[]): number {
  let peak = 0;
  let deepest = 0;
  for (const { y } of points) {
    peak = Math.max(peak, y);
    if (peak > 0) deepest = Math.max(deepest, (peak - y) / peak);
  }
  return deepest * 100;
}
