/** How long a row that is no longer listed is remembered: lists leave a row out for moments. */
export const VENUE_HIDE_ANCHOR_RETAIN_MS = 30_000;
/** A read of the venue proves something about a row only if it began so long after the row was seen. */
export const VENUE_HIDE_GRACE_MS = 5000;

interface RowAnchor {
  /** When the row was seen first. Times are epoch milliseconds of the device. */
  at: number;
  /** Since when it has not been listed. */
  absentSince?: number;
}

export type RowAnchors = ReadonlyMap<string, RowAnchor>;

export const NO_ANCHORS: RowAnchors = new Map();

/** The anchors once these rows are listed. One that comes back in time is no new row. */
export function withListedRows(
  anchors: RowAnchors,
  ids: readonly string[],
  now: number,
): RowAnchors {
  const isRetained = ({ absentSince = now }: RowAnchor) =>
    now - absentSince <= VENUE_HIDE_ANCHOR_RETAIN_MS;
  const retained = [...anchors]
    .filter(([, anchor]) => isRetained(anchor))
    .map(([id, anchor]) => [id, { ...anchor, absentSince: anchor.absentSince ?? now }] as const);
  const next = new Map<string, RowAnchor>(retained);
  for (const id of ids) next.set(id, { at: next.get(id)?.at ?? now });
  return next;
}

/** From when on a read that begins then may prove the row gone; null for an unknown row. */
export function graceEndOf(anchors: RowAnchors, id: string): number | null {
  const anchor = anchors.get(id);
  return anchor ? anchor.at + VENUE_HIDE_GRACE_MS : null;
}
