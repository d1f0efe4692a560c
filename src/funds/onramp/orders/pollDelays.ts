/** Between two looks at a purchase that was paid for: five minutes in all. */
export const ONRAMP_POLL_DELAYS_MS: readonly number[] = [
  2000,
  3000,
  5000,
  8000,
  ...Array<number>(28).fill(10_000),
];
