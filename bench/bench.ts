/** One figure that has to stay fast or small: a ratio whose two sides are measured in one run. */
export interface Bench {
  /** What `npm run bench -- <name>` asks for. */
  name: string;
  /** The ratio should stay under this. */
  mark: number;
  measure(): number | Promise<number>;
}

const MEASURED_MS = 2000;

/**
 * How many times as long `run` takes as `other`, each in its quickest turn. They take turns: what
 * else the machine does only ever adds time, and adds it to both.
 */
export function timesAsLong(run: () => void, other: () => void): number {
  let [own, others] = [Infinity, Infinity];
  const end = performance.now() + MEASURED_MS;
  while (performance.now() < end) {
    own = Math.min(own, timed(run));
    others = Math.min(others, timed(other));
  }
  return own / others;
}

function timed(run: () => void): number {
  const start = performance.now();
  run();
  return performance.now() - start;
}
