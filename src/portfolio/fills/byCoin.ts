/** The coins in order of their first appearance. */
export function byCoin<T extends { coin: string }>(rows: readonly T[]): Map<string, T[]> {
  const groups = new Map<string, T[]>();
  for (const row of rows) {
    const group = groups.get(row.coin);
    if (group) group.push(row);
    else groups.set(row.coin, [row]);
  }
  return groups;
}
