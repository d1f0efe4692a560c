import { loadAsync } from 'expo-font';
import { setBackgroundColorAsync } from 'expo-system-ui';
import { qel } from '@/ui/tokens';
import { ICON_FONT_FILES } from './iconFontFiles';
import { registerLauncherSearch } from './launcherSearch';

/** What is started once and never waited for: the app is whole without it. */
export function prepareDevice(): void {
  void loadAsync(ICON_FONT_FILES).catch(() => {});
  void Promise.resolve(setBackgroundColorAsync(qel.bg)).catch(() => {});
  void registerLauncherSearch();
}
