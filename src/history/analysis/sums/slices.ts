/** A part of a whole, in USDC. */
export interface DonutSlice {
  label: string;
  value: number;
}

/** The largest first; of equal ones the one that came first. */
export const slicesOf = (sums: ReadonlyMap<string, number>): DonutSlice[] =>
  [...sums]
    .map(([label, value]) => ({ label, value }))
    .sort((one, other) => other.value - one.value);

export function addTo<Key>(sums: Map<Key, number>, key: Key, amount: number): void {
  sums.set(key, (sums.get(key) ?? 0) + amount);
}
