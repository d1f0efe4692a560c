import type { Href } from 'expo-router';
import { EMPTY_FRAMES } from './emptyFrames';

/**
 * Whether a page of this address exists, and not just an empty frame. What only leads to a page
 * that is not built is not drawn; what also tells something is text and no button.
 */
export function isBuilt(href: Href): boolean {
  const path = typeof href === 'string' ? href : href.pathname;
  const asked = path
    .replace(/[?#].*/, '')
    .replace(/\/\([^/]+\)/g, '') // groups of routes are no part of an address
    .split('/');
  return !EMPTY_FRAMES.some((route) => {
    const parts = route.split('/');
    return (
      parts.length === asked.length &&
      parts.every((part, index) => part === asked[index] || part.startsWith('['))
    );
  });
}
