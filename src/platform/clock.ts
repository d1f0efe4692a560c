/** Both in milliseconds. `now` is the time of day and may jump; `monotonic` only runs forward. */
export const clock = {
  now: (): number => Date.now(),
  monotonic: (): number => performance.now(),
};
