import { openBrowserAsync, WebBrowserResultType } from 'expo-web-browser';
import { appState } from './appState';
import type { OpenInAppBrowser } from './inAppBrowser.types';

/** A page that has not covered the app by then has not opened. */
const OPENED_WITHIN_MS = 5000;

export const openInAppBrowser: OpenInAppBrowser = async (url) => {
  const visit = watchVisit();
  try {
    // An Android phone answers as soon as the page is there, others when it has gone.
    const { type } = await openBrowserAsync(url, { createTask: false });
    if (type === WebBrowserResultType.OPENED) await visit.over;
    return type;
  } finally {
    visit.end();
  }
};

/** Over when the app is in front again, or has never left. */
function watchVisit() {
  let end!: () => void;
  const over = new Promise<void>((resolve) => {
    const timer = setTimeout(resolve, OPENED_WITHIN_MS);
    let hasLeft = false;
    const unsubscribe = appState.subscribe((isActive) => {
      if (isActive && hasLeft) return resolve();
      hasLeft ||= !isActive;
      if (hasLeft) clearTimeout(timer);
    });
    end = () => {
      clearTimeout(timer);
      unsubscribe();
    };
  });
  return { over, end };
}
