import ionicons from '@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/Ionicons.ttf';
import { loadAsync } from 'expo-font';
import { create } from 'zustand';
import { sureTimeout } from '@/core/timers/sureTimers';
import { loadFonts } from '@/platform/loadFonts';
import { FONT_FILES } from './fontFiles';

/** Longer than this nobody waits for letters: the app is plain without its fonts, not useless. */
const PATIENCE_MS = 1000;

/** Until then no text is drawn: it would move when its font arrives. */
export const useFontsSettled = create(() => Object.keys(FONT_FILES).length === 0);

/** Boot step. */
export function startFonts(): void {
  const settle = () => useFontsSettled.setState(true);
  loadFonts(FONT_FILES).then(settle, settle);
  // Under the name by which the icons call it, whose tables come with the first page.
  loadAsync({ ionicons }).catch(() => {}); // an icon that needs it tries again
  sureTimeout(settle, PATIENCE_MS);
}
