/** What a round of reconciliation asks for. */
export interface DueRead {
  /** The venue has to be asked again now. */
  isDue: boolean;
  /** The latest moment that was asked for. */
  askedFor: number;
  /** When the next one is due; null for none. */
  nextAt: number | null;
}

/**
 * The venue is asked once for each of these moments. A read that fails does not bring its moment
 * back: it would be due again at once, and so on without end.
 */
export function dueRead(moments: readonly number[], askedFor: number, now: number): DueRead {
  const open = moments.filter((moment) => moment > askedFor);
  const due = open.filter((moment) => moment < now);
  const later = open.filter((moment) => moment >= now);
  return {
    isDue: due.length > 0,
    askedFor: Math.max(askedFor, ...due),
    nextAt: later.length > 0 ? Math.min(...later) : null,
  };
}
