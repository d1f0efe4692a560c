import type { News } from '../world/world';

/** Handed complete frames, `{"channel":…,"data":…}`, as text. */
export type Push = (frame: string) => void;

/** What all subscribers of one subscription get: the same texts, written once. */
export interface Topic {
  /** For a new subscriber, who afterwards knows as much as the others. */
  first(): string[];
  /** Once a tick. */
  next?(): string[];
  /** At once, when something happened to the topic's user. */
  happened?(news: News): string[];
}

/** Told every tick, changed or not: a silent price would look like a dead one. */
export const repeated = (write: () => string): Topic => ({
  first: () => [write()],
  next: () => [write()],
});

/** Told when it reads otherwise than before. */
export function onChange(write: () => string): Topic {
  let told = write();
  const next = () => {
    const text = write();
    if (text === told) return [];
    told = text;
    return [text];
  };
  return { first: () => [write()], next, happened: next };
}
