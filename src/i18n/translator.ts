import { createInstance } from 'i18next';
import { en } from './en/tables';
import { DEFAULT_LOCALE } from './locales';
import { RAIL_ETA_I18N_VARS } from './railEta';
import './typing';

/** The first one serves keys without a prefix. */
export const NAMESPACES = ['common', 'account', 'qel'] as const;

/**
 * The library's own way to put values in takes a second look at what it has put in, and looks
 * for plural forms beside every `count`. A wallet's name may hold braces, and no text here has
 * plural forms.
 */
const textFormat = {
  type: 'i18nFormat' as const,
  handleAsObject: true,
  addLookupKeys: () => {},
  parse: (text: string, values: Record<string, unknown>) =>
    text.replace(/\{\{(\w+)\}\}/g, (_, name: string) => String(values[name] ?? '—')),
};

/** English until `startI18n` has asked the device. */
export const i18n = createInstance();

void i18n.use(textFormat).init({
  lng: DEFAULT_LOCALE,
  fallbackLng: DEFAULT_LOCALE,
  load: 'currentOnly',
  ns: [...NAMESPACES],
  defaultNS: 'common',
  resources: { en },
  interpolation: { defaultVariables: RAIL_ETA_I18N_VARS },
  initAsync: false,
  showSupportNotice: false,
});

/** Texts outside React. Ask when the text is shown: one that is kept stays in the old language. */
export const { t } = i18n;
