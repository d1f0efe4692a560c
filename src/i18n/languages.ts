/** The texts of every language but English, which is always there. */
export const languages = {
  tr: () => import('./tr/tables'),
  vi: () => import('./vi/tables'),
  id: () => import('./id/tables'),
  'pt-BR': () => import('./pt-BR/tables'),
  'zh-Hans': () => import('./zh-Hans/tables'),
  'zh-Hant': () => import('./zh-Hant/tables'),
  ko: () => import('./ko/tables'),
} as const;

export type Language = keyof typeof languages;

export const isLanguage = (code: string): code is Language => Object.hasOwn(languages, code);
