/** What the slider of a leverage is marked with: the least, and the quarters of the most. */
export const leverageMarks = (max: number): number[] => [
  1,
  ...[0.25, 0.5, 0.75, 1].map((part) => Math.round(max * part)),
];

export const leverageAtPercent = (percent: number, max: number): number =>
  within((max * percent) / 100, max);

/** The leverage in force may lie above a maximum that was lowered since. */
export const steppedLeverage = (leverage: number, by: 1 | -1, max: number): number =>
  within(leverage + by, max);

const within = (leverage: number, max: number): number =>
  Math.max(1, Math.min(max, Math.round(leverage)));
