export const MOST_ENTRIES = 8;

/** What a remembered choice was. A market is remembered by its symbol, and so is a text. */
export type SearchHistoryEntry =
  | { kind: 'spot'; index: number }
  | { kind: 'feature'; id: string }
  | { kind: 'text'; text: string };

export const spotHistoryEntry = (index: number): string => `spot:${index}`;
export const featureHistoryEntry = (id: string): string => `fn:${id}`;

export function parseSearchHistoryEntry(text: string): SearchHistoryEntry {
  const index = /^spot:(\d{1,9})$/.exec(text)?.[1];
  if (index !== undefined) return { kind: 'spot', index: Number(index) };
  const id = /^fn:([^]+)$/.exec(text)?.[1];
  return id === undefined ? { kind: 'text', text } : { kind: 'feature', id };
}

/** The newest comes first, and takes the place of what differs from it in capitals alone. */
export function withNewest(entries: readonly string[], text: string): readonly string[] {
  const entry = text.trim();
  if (entry === '') return entries;
  const others = entries.filter((other) => other.toLowerCase() !== entry.toLowerCase());
  return [entry, ...others].slice(0, MOST_ENTRIES);
}
