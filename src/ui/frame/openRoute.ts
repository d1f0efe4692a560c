import { router, type Href } from 'expo-router';
import { dismissQuestions } from '@/platform/dialogs';
import { leaveSheets } from '../openSheets';
import { leavePages } from './leavePages';
import { TAB_PATHS } from './tabPaths';

/**
 * Opens a page above the one that is shown, and above whatever stands open there. A tab lies below
 * all pages: it is gone back to.
 */
export function openRoute(href: Href): void {
  leaveSheets();
  dismissQuestions();
  const path = typeof href === 'string' ? href.split('?')[0]! : href.pathname;
  if (TAB_PATHS.includes(path)) leavePages(href);
  else router.push(href);
}
