import { appState } from './appState';
import type { OpenInAppBrowser } from './inAppBrowser.types';

const LOOK_EVERY_MS = 300;

export const openInAppBrowser: OpenInAppBrowser = async (url) => {
  const page = window.open('', '_blank');
  if (!page) return 'blocked'; // the browser lets no window open by itself
  // The page must not be able to lead the app elsewhere.
  page.opener = null;
  page.location.href = url;
  await new Promise<void>((resolve) => {
    const look = setInterval(() => page.closed && end(), LOOK_EVERY_MS);
    // The window may also stay open behind the app.
    const unsubscribe = appState.subscribe((isActive) => isActive && end());
    function end() {
      clearInterval(look);
      unsubscribe();
      resolve();
    }
  });
  return page.closed ? 'closed' : 'left open';
};
