import { i18n } from '@/i18n/translator';

/** The languages in which the backend writes pushes. */
const PUSH_LOCALES = ['en', 'zh-Hans', 'zh-Hant', 'vi', 'tr', 'id', 'pt-BR', 'ko'];

export const pushLocale = (): string | null =>
  PUSH_LOCALES.includes(i18n.language) ? i18n.language : null;

export function onPushLocaleChange(listener: () => void): () => void {
  i18n.on('languageChanged', listener);
  return () => i18n.off('languageChanged', listener);
}
