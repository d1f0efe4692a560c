/** For so long a place takes nothing after another row has come to stand there. */
const UNSETTLED_MS = 500;

/** When a place of a list last got another row, by the key of the row that stands there now. */
export interface RowPlaces {
  keys: readonly string[];
  changedAt: ReadonlyMap<string, number>;
}

export const NO_ROWS: RowPlaces = { keys: [], changedAt: new Map() };

/** A row below the last one took nobody's place, and one that stayed is not held back by others. */
export function withRows(before: RowPlaces, keys: readonly string[], now: number): RowPlaces {
  const changedAt = new Map<string, number>();
  keys.forEach((key, place) => {
    const last = before.keys[place];
    const since = last === undefined || last === key ? before.changedAt.get(key) : now;
    if (since !== undefined) changedAt.set(key, since);
  });
  return { keys, changedAt };
}

/** Rows that came at `Infinity` count from now on. */
export const withRowsSeen = ({ keys, changedAt }: RowPlaces, now: number): RowPlaces => ({
  keys,
  changedAt: new Map([...changedAt].map(([key, since]) => [key, Math.min(since, now)])),
});

export const isSettled = ({ changedAt }: RowPlaces, key: string, now: number): boolean =>
  now - (changedAt.get(key) ?? -Infinity) >= UNSETTLED_MS;
