import { setI18n } from 'react-i18next';
import { setDecimalSign } from '@/lib/priceFormat';
import { deviceDecimalSign } from '@/platform/deviceDecimalSign';
import { deviceLanguage } from '@/platform/deviceLanguage';
import { showLocale, storedLocale } from './localeChoice';
import { normalizeTag, pickLocale } from './locales';
import { i18n } from './translator';

/**
 * Ends when the user's texts are there: in the language that they have chosen, or else in that of
 * the device. Until then, and when they cannot be loaded, all is English. It never fails.
 */
export async function startI18n(): Promise<void> {
  setI18n(i18n);
  setDecimalSign(deviceDecimalSign());
  const code = (await storedLocale()) ?? pickLocale(deviceLocaleTags());
  await showLocale(code).catch(() => {});
}

export function deviceLocaleTags(): string[] {
  return [normalizeTag(deviceLanguage() ?? '')];
}
