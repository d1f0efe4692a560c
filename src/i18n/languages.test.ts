import { expect, test } from 'vitest';
import { en } from './en/tables';
import { languages, type Language } from './languages';
import { textEntries, type Text } from './textEntries';

/** These join pieces with blanks where English does; the others as their words need it. */
const SAME_EDGES: readonly Language[] = ['vi', 'pt-BR', 'ko'];

// English names what is busy, the others speak of any action.
const english = new Map([
  ...textEntries(en),
  ['qel.errors.surfaceBusy', 'Another action'] as const,
]);

// The compiler sees the keys, and that no value is forgotten.
test.each(Object.keys(languages) as Language[])(
  'the texts of %s fit their places',
  async (code) => {
    const { tables } = await languages[code]();
    const shape = (text: Text) => shapeOf(text, SAME_EDGES.includes(code));
    const misfits = textEntries(tables).filter(
      ([key, text]) => shape(text) !== shape(english.get(key)!),
    );
    expect(misfits).toEqual([]);
  },
);

test.each(Object.keys(languages) as Language[])(
  'whoever keeps an order in %s does not tap the word that cancels one',
  async (code) => {
    const { tables } = await languages[code]();
    expect(tables.common.cancel).not.toBe(tables.qel.terminal.cancel);
  },
);

/** What a text has to share with its English: values, tags and line breaks, as often as there. */
function shapeOf(text: Text, withEdges: boolean): string {
  if (typeof text !== 'string') return text.map((item) => shapeOf(item, withEdges)).join(' | ');
  const marks = text.match(/\{\{.*?\}\}|<.*?>|\n/g) ?? [];
  const words = text.trim() && 'words';
  const frame = withEdges ? text.replace(text.trim(), words) : words;
  return [...marks.sort(), frame].join(' ');
}
