import { TELL_APP } from '@/platform/tellApp';
import { APP_SHARE_URL } from '@/settings/hosts';
import { colors } from '@/ui/tokens';
import type { OnrampSession } from '../orders/onrampSession';

/** What the page is made of, beside the session. */
export interface PageCode {
  code: string;
  /** Where it may send requests, in the words of a content security policy. */
  connect: string;
}

/** Posted by the page. It may say the first of them several times. */
export const PAGE_MESSAGES = {
  completed: 'onramp:completed',
  cancel: 'onramp:cancel',
  error: 'onramp:error',
} as const;

/** Whether the checkout has led to where it goes once it is done. */
export const isOnrampComplete = (url: string, returnUrl: string | undefined): boolean =>
  Boolean(url && returnUrl && url.startsWith(returnUrl));

/** The address that the page passes for its own. */
export const onrampCheckoutBaseUrl = ({ returnUrl = '' }: Pick<OnrampSession, 'returnUrl'>) =>
  /^https?:\/\/[^/]+/.exec(returnUrl)?.[0] ?? APP_SHARE_URL;

/** The page in which a card is charged. Whatever holds it holds the session. */
export function onrampCheckoutHtml(
  { orderId, clientSecret, clientApiKey }: OnrampSession,
  { code, connect }: PageCode,
): string {
  const session = JSON.stringify({ orderId, clientSecret, clientApiKey }).replace(/</g, '\\u003c');
  const policy = [
    "default-src 'none'",
    "script-src 'unsafe-inline'",
    "style-src 'unsafe-inline'",
    'frame-src https:',
    `connect-src ${connect}`,
  ].join('; ');
  return `<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="${policy}">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<title>Checkout</title>
<style>
${PAGE_STYLE}
#loading { padding-top: 40vh; text-align: center; color: ${colors.text.secondary}; }
</style>
</head>
<body>
<p id="loading">Loading secure checkout…</p>
<div id="checkout"></div>
<script>${CHANNEL}</script>
<script id="session" type="application/json">${session}</script>
<script>${code}</script>
</body>
</html>`;
}

export const PAGE_STYLE = `body { margin: 0; background: ${colors.bg.base}; color: ${colors.text.primary}; font: 15px sans-serif; }`;

/**
 * A checkout that fails to load must not stay a blank page. Once it is drawn, an error is no sign
 * that the card was not charged: the app would offer to pay again.
 */
const CHANNEL = `${TELL_APP}
(function () {
  var isDrawn = false;
  function fail() {
    if (!isDrawn) tellApp('${PAGE_MESSAGES.error}');
  }
  addEventListener('error', fail);
  addEventListener('unhandledrejection', fail);
  var checkout = document.getElementById('checkout');
  new ResizeObserver(function () {
    if (isDrawn || checkout.offsetHeight === 0) return;
    isDrawn = true;
    document.getElementById('loading').remove();
  }).observe(checkout);
})();`;
