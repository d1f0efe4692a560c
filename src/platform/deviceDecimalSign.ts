import { getLocales } from 'expo-localization';

/** What the device writes between the whole and the fraction of a number. */
export function deviceDecimalSign(): string {
  try {
    return getLocales()[0].decimalSeparator || '.';
  } catch {
    return '.';
  }
}
