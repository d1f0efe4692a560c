import { loadAsync } from 'expo-font';
import { create } from 'zustand';
import { sureTimeout } from '@/core/timers/sureTimers';
import { FONT_FILES } from './fontFiles';

/** Longer than this nobody waits for letters: the app is plain without its fonts, not useless. */
const PATIENCE_MS = 1000;

/** Until then no text is drawn: it would move when its font arrives. */
export const useFontsSettled = create(() => Object.keys(FONT_FILES).length === 0);

/** Boot step. */
export function startFonts(): void {
  const settle = () => useFontsSettled.setState(true);
  loadAsync(FONT_FILES).then(settle, settle);
  sureTimeout(settle, PATIENCE_MS);
}
