/** One figure that has to stay fast or small: a ratio whose two sides are measured in one run. */
export interface Bench {
  /** What `npm run bench -- <name>` asks for. */
  name: string;
  /** The ratio should stay under this. */
  mark: number;
  measure(): number | Promise<number>;
}

/** The quickest of some runs, in milliseconds: what else the machine does only ever adds time. */
export function quickest(run: () => void): number {
  const times = Array.from({ length: 7 }, () => {
    const start = performance.now();
    run();
    return performance.now() - start;
  });
  return Math.min(...times);
}
