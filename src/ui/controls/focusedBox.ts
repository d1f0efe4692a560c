/** What stays free under a box that is being typed into: its error may take two lines. */
export const ROOM_BELOW_BOX = 40;
const ROOM_ABOVE_BOX = 8;

/** From the window's top, in points. */
interface Edges {
  top: number;
  bottom: number;
}

/** How far a page has to scroll, down or up, until the box and its error are seen. */
export function scrollToSee(box: Edges, seen: Edges): number {
  const tooLow = box.bottom + ROOM_BELOW_BOX - seen.bottom;
  const tooHigh = seen.top + ROOM_ABOVE_BOX - box.top;
  if (tooHigh > 0) return -tooHigh;
  // Never so far that the box itself leaves at the top.
  return tooLow > 0 ? Math.min(tooLow, -tooHigh) : 0;
}
