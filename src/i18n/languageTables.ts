import type { en } from './en/tables';
import type { NamesIn } from './keys';

type Every<Name> = (
  Name extends string ? (text: `${string}{{${Name}}}${string}`) => void : never
) extends (text: infer Text) => void
  ? Text
  : never;

/** Only English says what is busy: the value is an English phrase. */
type Kept<Text> = Exclude<NamesIn<Text>, 'what'>;

type Translated<Table> = Table extends string
  ? [Kept<Table>] extends [never]
    ? string
    : Every<Kept<Table>>
  : Table extends readonly string[]
    ? readonly string[]
    : { readonly [Key in keyof Table]: Translated<Table[Key]> };

/** The tables of another language: every key of the English ones, every value in its text. */
export type LanguageTables = Translated<typeof en>;
