import { setI18n } from 'react-i18next';
import { setDecimalSign } from '@/lib/priceFormat';
import { deviceDecimalSign } from '@/platform/deviceDecimalSign';
import { deviceLanguage } from '@/platform/deviceLanguage';
import { hydrateLocaleChoice } from './localeChoice';
import { normalizeTag, pickLocale } from './locales';
import { i18n } from './translator';

/**
 * Screens have their texts, in the device's language, as soon as this returns. The user's own
 * choice follows when the store answers, and the promise ends then. It never fails.
 */
export async function startI18n(): Promise<void> {
  setI18n(i18n);
  setDecimalSign(deviceDecimalSign());
  void i18n.changeLanguage(pickLocale(deviceLocaleTags()));
  await hydrateLocaleChoice();
}

export function deviceLocaleTags(): string[] {
  return [normalizeTag(deviceLanguage() ?? '')];
}
