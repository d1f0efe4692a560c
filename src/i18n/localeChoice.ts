import { readPreference } from '@/core/preferences';
import { keyValueStore } from '@/platform/keyValueStore';
import { enabledLocales, localeDef, type LocaleDef } from './locales';
import { i18n } from './translator';

const CHOICE_KEY = 'vorlo.locale';

/** Those whose texts are there. */
export const offeredLocales = (): LocaleDef[] =>
  enabledLocales.filter(({ code }) => i18n.hasResourceBundle(code, 'common'));

/** Fails, and leaves the language as it is, when the choice cannot be stored. */
export async function setLocale(code: string): Promise<void> {
  await keyValueStore.set(CHOICE_KEY, code);
  await i18n.changeLanguage(code);
}

/** Puts the user's last choice in force. Without a usable one nothing changes. */
export async function hydrateLocaleChoice(): Promise<void> {
  const code = await readPreference(CHOICE_KEY);
  if (code && code !== i18n.language && localeDef(code)?.enabled) await i18n.changeLanguage(code);
}
