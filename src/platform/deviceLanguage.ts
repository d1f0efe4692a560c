import { getLocales } from 'expo-localization';

/** The device's first language as it names it, or null where it names none. */
export function deviceLanguage(): string | null {
  try {
    return getLocales()[0].languageTag || null;
  } catch {
    return null;
  }
}
