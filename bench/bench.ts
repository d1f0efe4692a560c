/** One figure that has to stay fast or small: a ratio whose two sides are measured in one run. */
export interface Bench {
  /** What `npm run bench -- <name>` asks for. */
  name: string;
  /** The ratio should stay under this. */
  mark: number;
  measure(): number | Promise<number>;
}
