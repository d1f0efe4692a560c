import { setBackgroundColorAsync } from 'expo-system-ui';
import { qel } from '@/ui/tokens';

/** What is started once and never waited for: the app is whole without it. */
export function prepareDevice(): void {
  void Promise.resolve(setBackgroundColorAsync(qel.bg)).catch(() => {});
}
