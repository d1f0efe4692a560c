export type Text = string | readonly string[];
export interface Table {
  readonly [key: string]: Text | Table;
}

/** Every text below a table with its dotted key; a list counts as one. */
export function textEntries(table: Table, path = ''): (readonly [key: string, text: Text])[] {
  return Object.entries(table).flatMap(([key, value]) =>
    typeof value === 'string' || Array.isArray(value)
      ? [[path + key, value as Text] as const]
      : textEntries(value as Table, `${path}${key}.`),
  );
}
