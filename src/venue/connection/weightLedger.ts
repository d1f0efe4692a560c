/** The venue counts what an address has read within so long. */
const WINDOW_MS = 60_000;

export interface LedgerEntry {
  /** Epoch milliseconds. */
  at: number;
  weight: number;
  /** It had the room that is left to exits. */
  readonly forExits?: boolean;
}

/** What was read in the last minute, the oldest first, and what it weighs at the venue. */
export function createWeightLedger() {
  let entries: LedgerEntry[] = [];

  function weightAt(now: number): number {
    entries = entries.filter(({ at }) => at > now - WINDOW_MS);
    return entries.reduce((sum, { weight }) => sum + weight, 0);
  }

  return {
    entries: (): readonly LedgerEntry[] => entries,
    weightAt,

    add(entry: LedgerEntry): void {
      entries.push(entry);
    },

    /** Of an earlier start of the app. */
    addBefore(earlier: readonly LedgerEntry[]): void {
      entries = [...earlier, ...entries];
    },

    /** The clock was set back by so much. */
    setBack(byMs: number): void {
      for (const entry of entries) entry.at -= byMs;
    },

    /**
     * When enough of the last minute will have passed for `weight` to fit under `line`. Up to
     * `spared`, what was read for exits does not count.
     */
    roomAt(line: number, weight: number, spared: number, now: number): number {
      let billed = weightAt(now);
      let forExits = entries.reduce((sum, entry) => sum + (entry.forExits ? entry.weight : 0), 0);
      const fits = () => billed - Math.min(spared, forExits) + weight <= line;
      if (fits()) return now;
      for (const entry of entries) {
        billed -= entry.weight;
        if (entry.forExits) forExits -= entry.weight;
        if (fits()) return entry.at + WINDOW_MS;
      }
      return now + WINDOW_MS;
    },
  };
}
