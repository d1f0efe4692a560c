/** 0, 1, 2, … as a number: what an index, an id or a count has to be. */
export const isWholeNumber = (value: unknown): value is number =>
  Number.isInteger(value) && (value as number) >= 0;

/** 1, 2, 3, … for as far as numbers are exact: an id of the venue, a nonce, a time. */
export const isPositiveInteger = (value: unknown): value is number =>
  Number.isSafeInteger(value) && (value as number) > 0;
