/**
 * npm run texts                      how many texts there are
 * npm run texts -- orderType         a group of them, to read through
 * npm run texts -- "some failure"    what the user reads when a failure has this message
 */
import { en } from '../src/i18n/en/tables';
import { t } from '../src/i18n/translator';
import { userMessage } from '../src/i18n/userMessage';

type Table = { readonly [key: string]: string | readonly string[] | Table };
type Entry = readonly [key: string, text: string | readonly string[]];

const groups: Table = { ...en.qel, common: en.common, account: en.account };

const [wanted] = process.argv.slice(2);
if (wanted === undefined) printCounts();
else if (Object.hasOwn(groups, wanted)) printGroup(groups[wanted] as Table);
else console.log(userMessage(wanted, t));

function printCounts(): void {
  const texts = entries(en).map(([, text]) => text);
  const counts = {
    'keys in common': entries(en.common).length,
    'keys in account': entries(en.account).length,
    'keys in qel': entries(en.qel).length,
    'texts with values': texts.filter((text) => text.includes('{{')).length,
    'texts with line breaks': texts.filter((text) => text.includes('\n')).length,
    'texts with tags': texts.filter((text) => typeof text === 'string' && /<\w+>/.test(text))
      .length,
    lists: texts.filter((text) => typeof text !== 'string').length,
  };
  for (const [what, count] of Object.entries(counts)) {
    console.log(`${String(count).padStart(5)}  ${what}`);
  }
}

function printGroup(group: Table): void {
  for (const [key, text] of entries(group)) {
    console.log(`${key}\n    ${[text].flat().join('\n    ')}`);
  }
}

function entries(table: Table, path = ''): Entry[] {
  return Object.entries(table).flatMap(([key, value]) =>
    typeof value === 'string' || Array.isArray(value)
      ? [[path + key, value] as Entry]
      : entries(value as Table, `${path}${key}.`),
  );
}
