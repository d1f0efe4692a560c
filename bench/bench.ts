/** One figure that has to stay fast or small: a ratio whose two sides are measured in one run. */
export interface Bench {
  /** What `npm run bench -- <name>` asks for. */
  name: string;
  /** The ratio should stay under this. */
  mark: number;
  measure(): number | Promise<number>;
}

/** The quickest of some runs, in milliseconds: what else the machine does only ever adds time. */
export const quickest = (run: () => void): number =>
  Math.min(...Array.from({ length: 7 }, () => timed(run)));

/** How much longer it takes. Both run in turn, so that what else the machine does slows both. */
export function timesAsLong(
  run: () => void,
  other: () => void,
  { rounds = 300, runs = 1 } = {},
): number {
  const times: number[] = [];
  const others: number[] = [];
  for (let round = 0; round < rounds; round += 1) {
    times.push(timed(run, runs));
    others.push(timed(other, runs));
  }
  return Math.min(...times) / Math.min(...others);
}

export function timed(run: () => void, runs = 1): number {
  const start = performance.now();
  for (let time = 0; time < runs; time += 1) run();
  return performance.now() - start;
}
