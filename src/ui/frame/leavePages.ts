import { router, type Href } from 'expo-router';
import { clock } from '@/platform/clock';

/** Two quick taps are seldom further apart. */
const SETTLE_MS = 600;
let leftAt = -Infinity;

/** The second of two taps on a page that has left would meet the tab bar, which has just come up. */
export const hasJustLeftPages = (): boolean => clock.monotonic() - leftAt < SETTLE_MS;

/** Leaves the pages above the tabs for one of the tabs. A page opened by a link has none to leave. */
export function leavePages(tab: Href): void {
  leftAt = clock.monotonic();
  if (router.canDismiss()) router.dismissAll();
  router.navigate(tab);
}
