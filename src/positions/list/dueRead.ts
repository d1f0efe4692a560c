/** From this moment on a read of the dex can prove something. */
export interface ProofMoment {
  /** "" is the main one. */
  dex: string;
  at: number;
}

/** What a round of reconciliation asks for. */
export interface DueRead {
  /** On these dexes the venue has to be asked again now. */
  dueDexes: readonly string[];
  /** The latest moment that was asked for. */
  askedFor: number;
  /** When the next one is due; null for none. */
  nextAt: number | null;
}

/**
 * The venue is asked once for each of these moments. A read that fails does not bring its moment
 * back: it would be due again at once, and so on without end.
 */
export function dueRead(moments: readonly ProofMoment[], askedFor: number, now: number): DueRead {
  const open = moments.filter(({ at }) => at > askedFor);
  const due = open.filter(({ at }) => at < now);
  const later = open.filter(({ at }) => at >= now);
  return {
    dueDexes: [...new Set(due.map(({ dex }) => dex))],
    askedFor: Math.max(askedFor, ...due.map(({ at }) => at)),
    nextAt: later.length > 0 ? Math.min(...later.map(({ at }) => at)) : null,
  };
}
