import type { t as translate } from '@/i18n/translator';

export interface CrashActions {
  /** Draws the app again, at the page that broke. */
  retry: () => void;
  /** Starts the app's code anew. */
  restart: () => void;
}

/** For the moment in which the text tables themselves may be what broke. */
export const CRASH_TEXTS = {
  title: 'Something went wrong',
  body: 'The error has been reported to us. Try again, or restart the app.',
  tryAgain: 'Try again',
  restart: 'Restart app',
} as const;

export function crashText(t: typeof translate, part: keyof typeof CRASH_TEXTS): string {
  const key = `qel:crash.${part}` as const;
  try {
    const text: unknown = t(key);
    const found = typeof text === 'string' && text.trim() !== '' && !text.endsWith(`crash.${part}`);
    return found ? text : CRASH_TEXTS[part];
  } catch {
    return CRASH_TEXTS[part];
  }
}
