import { readPreference } from '@/core/preferences';
import { keyValueStore } from '@/platform/keyValueStore';
import { namePageLanguage } from '@/platform/pageLanguage';
import { isLanguage, languages } from './languages';
import { localeDef } from './locales';
import { i18n } from './translator';

const CHOICE_KEY = 'vorlo.locale';

/** The user's last choice; null without one that is offered. */
export async function storedLocale(): Promise<string | null> {
  const code = await readPreference(CHOICE_KEY);
  return code && localeDef(code)?.enabled ? code : null;
}

/** Fails, and leaves the language as it is, when its texts or the store are out of reach. */
export const setLocale = (code: string): Promise<void> =>
  showLocale(code, () => keyValueStore.set(CHOICE_KEY, code));

let turns = 0;
/** Of those whose texts are there. */
let latestTurn = 0;

/**
 * Puts a language in force as soon as its texts are there. Of two that are asked for, the last one
 * holds, whichever comes first.
 * @param keep runs before, and prevents it when it fails
 */
export async function showLocale(code: string, keep = async () => {}): Promise<void> {
  const turn = ++turns;
  await loadTexts(code);
  if (turn < latestTurn) return;
  latestTurn = turn;
  await keep();
  if (turn !== latestTurn) return;
  await i18n.changeLanguage(code);
  namePageLanguage(i18n.language);
}

async function loadTexts(code: string): Promise<void> {
  if (!isLanguage(code) || i18n.store.data[code]) return;
  const { tables } = await languages[code]();
  // The library's own way copies them, and a phone would have to load every table for that.
  i18n.store.data[code] = tables;
}
