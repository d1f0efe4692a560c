/** What all screens have last shown of a figure, for as long as it cannot be told anew. */
export interface LastKnown<T> {
  /** Answers the value, else the last one under this key. */
  keep(key: string, value: T | null): T | null;
  /** For the next person. */
  forget(): void;
}

export function createLastKnown<T>(): LastKnown<T> {
  const values = new Map<string, T>();
  return {
    keep(key, value) {
      if (value === null) return values.get(key) ?? null;
      values.set(key, value);
      return value;
    },
    forget: () => values.clear(),
  };
}
