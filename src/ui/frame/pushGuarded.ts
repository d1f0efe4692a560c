import type { Href } from 'expo-router';
import { clock } from '@/platform/clock';
import { openRoute } from './openRoute';

/** For so long after a page was opened no other one is. */
export const PUSH_GUARD_MS = 600;
let lastPushAt = -Infinity;

/** For a page whose content gives way to another: what has come under the finger opens nothing. */
export function notePageChange(): void {
  lastPushAt = clock.monotonic();
}

/**
 * Opens a route, unless another was opened just before: a double tap must not open two. Answers
 * whether it did.
 */
export function pushGuarded(href: Href): boolean {
  const now = clock.monotonic();
  if (now - lastPushAt < PUSH_GUARD_MS) return false;
  lastPushAt = now;
  openRoute(href);
  return true;
}
