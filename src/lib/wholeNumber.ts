/** 0, 1, 2, … as a number: what an index, an id or a count has to be. */
export const isWholeNumber = (value: unknown): value is number =>
  Number.isInteger(value) && (value as number) >= 0;
