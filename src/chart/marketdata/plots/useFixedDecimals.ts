/*
 * Gives a component the writer for fixed decimals, rebuilt when the language changes, with English
 * for an empty language.
 */
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { fixedDecimals, type WriteFixed } from './fixedDecimals';

/** In the app's language. */
export function useFixedDecimals(): WriteFixed {
  const { language } = useTranslation().i18n;
  return useMemo(() => fixedDecimals(language || 'en'), [language]);
}
