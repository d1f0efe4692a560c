/**
 * npm run texts                      counts the texts of each language
 * npm run texts -- orderType         a group of them, to read through
 * npm run texts -- orderType tr      the same in Turkish beside its English
 * npm run texts -- "some failure"    what the user reads when a failure has this message
 */
import { en } from '../src/i18n/en/tables';
import { isLanguage, languages, type Language } from '../src/i18n/languages';
import { textEntries, type Table, type Text } from '../src/i18n/textEntries';
import { t } from '../src/i18n/translator';
import { userMessage } from '../src/i18n/userMessage';

type Tables = Record<keyof typeof en, Table>;

void run(process.argv.slice(2));

async function run([wanted, code]: string[]): Promise<void> {
  if (wanted === undefined) await printCounts();
  else if (!groupOf(en, wanted)) console.log(userMessage(wanted, t));
  else if (code === undefined) printGroup([groupOf(en, wanted)!]);
  else if (!isLanguage(code)) throw new Error(`No "${code}": ${Object.keys(languages).join(', ')}`);
  else printGroup([groupOf(en, wanted)!, groupOf((await languages[code]()).tables, wanted)!]);
}

function groupOf(tables: Tables, name: string): Table | undefined {
  const groups: Table = { ...tables.qel, common: tables.common, account: tables.account };
  return Object.hasOwn(groups, name) ? (groups[name] as Table) : undefined;
}

async function printCounts(): Promise<void> {
  const columns = { en: countTexts(en) };
  for (const code of Object.keys(languages) as Language[]) {
    Object.assign(columns, { [code]: countTexts((await languages[code]()).tables) });
  }
  const figures = Object.values(columns);
  console.log(Object.keys(columns).map(cell).join(''));
  for (const what of Object.keys(columns.en) as (keyof typeof columns.en)[]) {
    console.log(`${figures.map((counts) => cell(counts[what])).join('')}  ${what}`);
  }
}

function countTexts(tables: Tables) {
  const texts = textEntries(tables).map(([, text]) => text);
  const count = (matches: (text: Text) => boolean) => texts.filter(matches).length;
  return {
    'keys in common': textEntries(tables.common).length,
    'keys in account': textEntries(tables.account).length,
    'keys in qel': textEntries(tables.qel).length,
    'texts with values': count((text) => text.includes('{{')),
    'texts with line breaks': count((text) => text.includes('\n')),
    'texts with tags': count((text) => typeof text === 'string' && /<\w+>/.test(text)),
    lists: count((text) => typeof text !== 'string'),
  };
}

/** The same group in one language or several, each text below its key. */
function printGroup([first, ...others]: Table[]): void {
  const translated = others.map((group) => new Map(textEntries(group)));
  for (const [key, text] of textEntries(first!)) {
    const texts = [text, ...translated.map((group) => group.get(key) ?? '—')];
    console.log([key, ...texts.flat().map((line) => `    ${line}`)].join('\n'));
  }
}

function cell(value: string | number): string {
  return String(value).padStart(8);
}
