/** The rows of a long list that are drawn, and the room of those above and below them, in points. */
export interface NearRows {
  /** So many the list has. */
  of: number;
  first: number;
  end: number;
  above: number;
  below: number;
}

/**
 * The rows between two edges, in points from the top of their list. One that was never drawn counts
 * as much as the others do on average; null while none was.
 */
export function nearRows(
  heights: readonly (number | undefined)[],
  { top, bottom }: { top: number; bottom: number },
): NearRows | null {
  const known = heights.filter((height) => height !== undefined);
  if (known.length === 0) return null;
  const usual = known.reduce((sum, height) => sum + height, 0) / known.length;

  const rows: NearRows = { of: heights.length, first: 0, end: 0, above: 0, below: 0 };
  let y = 0;
  for (const height of heights) {
    const foot = y + (height ?? usual);
    if (foot <= top) {
      rows.first += 1;
      rows.above = foot;
    }
    if (y < bottom) rows.end += 1;
    else rows.below += foot - y;
    y = foot;
  }
  return rows;
}
