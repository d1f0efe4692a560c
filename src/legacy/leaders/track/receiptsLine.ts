interface Verified {
  /** A part of the track record is older than what was verified. */
  seeded?: boolean;
  /** ISO 8601. */
  verifiedSince?: string;
}

/** Since when a trader's record rests on trades that were seen; null where that is not known. */
export function receiptsLine({ seeded, verifiedSince }: Verified): string | null {
  const since = fmtSince(verifiedSince);
  if (seeded) return since ? `Seeded · receipts since ${since}` : 'Seeded history';
  return since && `Receipts since ${since}`;
}

export const MONTHS = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');

/** "2025-01-15T…" reads "Jan 2025". */
function fmtSince(iso = ''): string | null {
  const month = MONTHS[Number(iso.slice(5, 7)) - 1];
  return month ? `${month} ${iso.slice(0, 4)}` : null;
}
