export interface Listeners<Told extends readonly unknown[]> {
  /** Answers the removal. */
  subscribe(listener: (...told: Told) => void): () => void;
  tell(...told: Told): void;
}

/** Who wants to hear of a change. Each may leave, or bring others, while it is told. */
export function createListeners<Told extends readonly unknown[] = []>(): Listeners<Told> {
  const listeners = new Set<(...told: Told) => void>();
  return {
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    tell(...told) {
      for (const listener of [...listeners]) listener(...told);
    },
  };
}
