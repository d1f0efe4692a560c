/** A market that a builder has deployed on a dex of their own. */
export interface Hip3Meta {
  /** The dex's name. */
  dex: string;
  /** The builder's address. */
  deployer: string;
  /** "open" or "closed"; anything else is a gap over a weekend. */
  session: string;
  /** When it opens next, in epoch milliseconds. */
  opensAt?: number;
}

/** Undefined for a market of the main book. Nobody tells it of any other yet. */
export const useHip3Meta = (_symbol: string): Hip3Meta | undefined => undefined;
