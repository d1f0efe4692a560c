import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { createContext, Script } from 'node:vm';

interface Phone {
  link: string | null;
  language: string;
  texts: Set<string>;
  errors: string[];
  entries: { id: string; url: string }[] | null;
  open(): void;
  pass(): boolean;
}

/**
 * Starts a build for Android without a phone, and lets its time pass until a text is drawn or nothing
 * is left to happen. Answers what was drawn and what went wrong.
 */
export async function startPhone(
  build: string,
  until: string,
  { link = null, language = 'en-US' }: Partial<Pick<Phone, 'link' | 'language'>> = {},
) {
  const context = createContext({});
  run(context, 'e2e/phone/nativeSide.js');
  const { phone } = context as { phone: Phone };
  Object.assign(phone, { link, language });
  const bundles = join(build, '_expo/static/js/android');
  run(context, join(bundles, readdirSync(bundles)[0]!));
  phone.open();
  for (let step = 0; step < MOST_STEPS && !phone.texts.has(until) && phone.pass(); step++) {
    await promisesDone();
  }
  return { texts: [...phone.texts], errors: phone.errors, entries: phone.entries };
}

const MOST_STEPS = 20_000;

const promisesDone = () => new Promise((done) => setImmediate(done));

const run = (context: object, file: string) =>
  new Script(readFileSync(file, 'utf8'), { filename: file }).runInContext(context);
