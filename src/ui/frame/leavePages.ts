import { router, type Href } from 'expo-router';
import { clock } from '@/platform/clock';

/** Two quick taps are seldom further apart. */
const SETTLE_MS = 600;
let left = { at: -Infinity, hadPages: false };

/**
 * The second of two taps on a page that has left would meet the tab bar, which has just come up.
 * @param barSince when the bar was made: only then, where a link had opened the page
 */
export const hasJustLeftPages = (barSince: number): boolean =>
  clock.monotonic() - left.at < SETTLE_MS && (left.hadPages || barSince >= left.at);

/** Leaves the pages above the tabs for one of the tabs. A page opened by a link has none to leave. */
export function leavePages(tab: Href): void {
  left = { at: clock.monotonic(), hadPages: router.canDismiss() };
  if (left.hadPages) router.dismissAll();
  router.navigate(tab);
}
