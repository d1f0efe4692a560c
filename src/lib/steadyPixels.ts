/**
 * To fit a text, Android looks for its size by halves, and cuts off a fraction of a pixel each time: one
 * that had room all along may end a seventh smaller. From some sizes it comes back to where it began.
 * @returns the nearest of these to `wanted`
 * @param least the size below which Android does not go
 */
export function steadyPixels(wanted: number, least: number): number {
  const isSteady = (pixels: number) => pixels <= least || withRoom(pixels, least) === pixels;
  let off = 0;
  while (!isSteady(wanted - off) && !isSteady(wanted + off)) off += 1;
  return isSteady(wanted - off) ? wanted - off : wanted + off;
}

/** What Android makes of a text that fits at any size. It reckons with single precision. */
function withRoom(pixels: number, least: number): number {
  let [size, last, from] = [pixels, pixels, least];
  for (;;) {
    const next = Math.floor((from + pixels + 1) / 2);
    size = Math.max(least, Math.floor(Math.fround(size * Math.fround(next / last))));
    if (from === pixels) return size;
    from = next;
    last = next;
  }
}
