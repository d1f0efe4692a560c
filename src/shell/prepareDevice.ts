import { setBackgroundColorAsync } from 'expo-system-ui';
import { qel } from '@/ui/tokens';
import { registerLauncherSearch } from './launcherSearch';

/** What is started once and never waited for: the app is whole without it. */
export function prepareDevice(): void {
  void loadIconFonts().catch(() => {});
  void Promise.resolve(setBackgroundColorAsync(qel.bg)).catch(() => {});
  void registerLauncherSearch();
}

/** Their glyph tables are large: they come after the first page, not with it. */
async function loadIconFonts(): Promise<void> {
  const [material, awesome] = await Promise.all([
    import('@expo/vector-icons/MaterialIcons'),
    import('@expo/vector-icons/FontAwesome6'),
  ]);
  await Promise.all([material.default.loadFont(), awesome.default.loadFont()]);
}
