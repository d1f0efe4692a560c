/** For the pages of `PageFrame`: defines `tellApp`, which posts a text to the app and never fails. */
export const TELL_APP = `
function tellApp(text) {
  try {
    if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(text);
    else window.parent.postMessage(text, '*');
  } catch {}
}`;
