import ionicons from '@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/Ionicons.ttf';
import { loadAsync } from 'expo-font';
import { create } from 'zustand';
import { sureTimeout } from '@/core/timers/sureTimers';
import { loadFonts } from '@/platform/loadFonts';
import { FONT_FILES } from './fontFiles';

/** Nobody waits for longer: without its fonts the app is plain, and without its language English. */
const PATIENCE_MS = 1000;

/** Until then no text is drawn: it would move when its font arrives, and change with its language. */
export const useTextSettled = create(() => false);

/** Boot step. Fonts load while the language does. */
export function startText(language: Promise<void>): void {
  const settle = () => useTextSettled.setState(true);
  void Promise.allSettled([loadFonts(FONT_FILES), language]).then(settle);
  // Under the name by which the icons call it, whose tables come with the first page.
  loadAsync({ ionicons }).catch(() => {}); // an icon that needs it tries again
  sureTimeout(settle, PATIENCE_MS);
}
