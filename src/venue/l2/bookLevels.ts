export interface BookLevel {
  readonly price: number;
  readonly size: number;
}

/** Best price first on both sides. Many screens hold the same object: nobody changes it. */
export interface BookLevels {
  readonly bids: readonly BookLevel[];
  readonly asks: readonly BookLevel[];
}

/** Bids, then asks, as the venue lists them. */
export type BothSides<T> = readonly [bids: T, asks: T];
