import { router, type Href } from 'expo-router';

/** Leaves the pages above the tabs for one of the tabs. A page opened by a link has none to leave. */
export function leavePages(tab: Href): void {
  if (router.canDismiss()) router.dismissAll();
  router.navigate(tab);
}
