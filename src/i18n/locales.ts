export interface LocaleDef {
  /** The name of its text table, and what is stored as the user's choice. */
  code: string;
  /** The language's own name. */
  label: string;
  dir: 'ltr';
  /** May be chosen, taken from the device or restored. */
  enabled: boolean;
}

/** In the order of the language picker, which is also the order of matching. */
export const LOCALES: readonly LocaleDef[] = [
  { code: 'en', label: 'English', dir: 'ltr', enabled: true },
  { code: 'tr', label: 'Türkçe', dir: 'ltr', enabled: true },
  { code: 'vi', label: 'Tiếng Việt', dir: 'ltr', enabled: true },
  { code: 'id', label: 'Bahasa Indonesia', dir: 'ltr', enabled: true },
  { code: 'pt-BR', label: 'Português (Brasil)', dir: 'ltr', enabled: true },
  { code: 'zh-Hans', label: '简体中文', dir: 'ltr', enabled: true },
  { code: 'zh-Hant', label: '繁體中文', dir: 'ltr', enabled: true },
  { code: 'ru', label: 'Русский', dir: 'ltr', enabled: false },
  { code: 'ko', label: '한국어', dir: 'ltr', enabled: true },
  { code: 'es', label: 'Español', dir: 'ltr', enabled: false },
  { code: 'ja', label: '日本語', dir: 'ltr', enabled: false },
];

export const DEFAULT_LOCALE = 'en';

export const enabledLocales: readonly LocaleDef[] = LOCALES.filter(({ enabled }) => enabled);

export function localeDef(code: string): LocaleDef | null {
  return LOCALES.find((locale) => locale.code === code) ?? null;
}

/** The code of the first enabled locale that serves one of these normalised tags. */
export function pickLocale(tags: readonly string[]): string {
  for (const tag of tags) {
    const wanted = tag.toLowerCase();
    const served =
      enabledLocales.find(({ code }) => code.toLowerCase() === wanted) ??
      enabledLocales.find(({ code }) => code.toLowerCase() === closestCode(wanted));
    if (served) return served.code;
  }
  return DEFAULT_LOCALE;
}

/** Chinese goes by script, and the region counts for more than the script that a tag names. */
function closestCode(tag: string): string {
  const pieces = tag.split('-');
  if (pieces[0] !== 'zh') return pieces[0]!;
  const traditional = pieces.some((piece) => ['hant', 'tw', 'hk', 'mo'].includes(piece));
  return traditional ? 'zh-hant' : 'zh-hans';
}

const RENAMED_LANGUAGES: Record<string, string> = { in: 'id', iw: 'he', ji: 'yi' };

/** `zh_TW_#Hant` reads zh-Hant-TW: devices write their language in several ways. */
export function normalizeTag(tag: string): string {
  const [first, ...rest] = tag.split(/[_#-]+/).filter(Boolean);
  if (!first) return 'en-US';
  const language = first.toLowerCase();
  let script = '';
  let region = '';
  // What follows a single character are settings, such as the first day of the week.
  const end = rest.findIndex((piece) => piece.length === 1);
  for (const piece of end < 0 ? rest : rest.slice(0, end)) {
    if (/^(hans|hant|latn|cyrl)$/i.test(piece)) {
      script = piece[0]!.toUpperCase() + piece.slice(1).toLowerCase();
    } else if (/^([a-z]{2}|\d{3})$/i.test(piece)) {
      region = piece.toUpperCase();
    }
  }
  return [RENAMED_LANGUAGES[language] ?? language, script, region].filter(Boolean).join('-');
}
