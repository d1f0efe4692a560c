import type { Href } from 'expo-router';

let page: Href | null = null;

/**
 * After a crash the stack starts anew at the entry gate. The gate itself has to go on to
 * the page that was open: a navigation from anywhere else loses against the gate's own.
 */
export function reopenPage(href: Href): void {
  page = href;
}

export const pageToReopen = (): Href | null => page;

export function forgetPageToReopen(): void {
  page = null;
}
