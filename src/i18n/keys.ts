import type { en } from './en/tables';
import type { RAIL_ETA_I18N_VARS } from './railEta';

type Tables = typeof en;
export type TextNamespace = keyof Tables;

/** The names in a text's `{{…}}`. */
export type NamesIn<Text> = Text extends `${string}{{${infer Name}}}${infer Rest}`
  ? Name | NamesIn<Rest>
  : never;

/** Without those that every text is given anyway. */
type ValueNames<Text> = Exclude<NamesIn<Text>, keyof typeof RAIL_ETA_I18N_VARS>;

/** The dotted key of every text below a table, with the names of its values. */
type Entries<Table, Path extends string = ''> = {
  [Key in keyof Table & string]: Table[Key] extends string
    ? [key: `${Path}${Key}`, names: ValueNames<Table[Key]>]
    : Table[Key] extends readonly string[]
      ? never
      : Entries<Table[Key], `${Path}${Key}.`>;
}[keyof Table & string];

type NamesByKey<Entry extends [key: string, names: string]> = { [E in Entry as E[0]]: E[1] };

type Bare = { [Namespace in TextNamespace]: NamesByKey<Entries<Tables[Namespace]>> };
type Prefixed = NamesByKey<
  { [Namespace in TextNamespace]: Entries<Tables[Namespace], `${Namespace}:`> }[TextNamespace]
>;

type PlainKeys<ByKey> = {
  [Key in keyof ByKey]: [ByKey[Key]] extends [never] ? Key : never;
}[keyof ByKey];
type FilledKeys<ByKey> = Exclude<keyof ByKey, PlainKeys<ByKey>>;

/**
 * Texts that need no values. A look-up bound to a namespace names its own keys bare, and every
 * key with its prefix.
 */
export type KeyWithoutValues<Namespace extends TextNamespace> =
  PlainKeys<Bare[Namespace]> | PlainKeys<Prefixed>;

/** Texts that need values. */
export type KeyWithValues<Namespace extends TextNamespace> =
  FilledKeys<Bare[Namespace]> | FilledKeys<Prefixed>;

export type ValuesOf<
  Namespace extends TextNamespace,
  Key extends KeyWithValues<Namespace>,
> = Record<(Bare[Namespace] & Prefixed)[Key] & string, string | number>;

/** Every text of the `qel` namespace, without the prefix. */
export type QelKey = keyof Bare['qel'];

/** Any translate function, whatever namespace it is bound to: it takes keys with their prefix. */
export interface Translate {
  (key: PlainKeys<Prefixed>): string;
  <Key extends FilledKeys<Prefixed>>(
    key: Key,
    values: Record<Prefixed[Key], string | number>,
  ): string;
}
