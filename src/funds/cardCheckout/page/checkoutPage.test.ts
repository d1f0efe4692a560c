import { expect, test } from 'vitest';
import { APP_SHARE_URL } from '@/settings/hosts';
import type { OnrampSession } from '../orders/onrampSession';
import { isOnrampComplete, onrampCheckoutBaseUrl, onrampCheckoutHtml } from './checkoutPage';

const SESSION: OnrampSession = {
  orderId: 'one',
  clientSecret: '</script><script>alert(1)</script>',
  clientApiKey: 'key',
  source: 'live',
};

test('no value of the session can end the script that holds it', () => {
  const html = onrampCheckoutHtml(SESSION, { code: 'draw()', connect: "'none'" });
  expect(html.match(/<script/g)).toHaveLength(3);
  const [, held = ''] = /<script id="session"[^>]*>(.*)<\/script>/.exec(html) ?? [];
  expect(JSON.parse(held)).toMatchObject({ clientSecret: SESSION.clientSecret });
});

test.each([
  ['https://pay.example/done', 'https://pay.example/done?order=1', true],
  ['https://pay.example/done', 'https://pay.example/', false],
  [undefined, 'https://pay.example/done', false],
  ['', 'https://pay.example/done', false],
])('with the way back %s the page %s is paid: %s', (returnUrl, url, expected) => {
  expect(isOnrampComplete(url, returnUrl)).toBe(expected);
});

test.each([
  ['https://pay.example/back/here', 'https://pay.example'],
  ['vorlo://back', APP_SHARE_URL],
  [undefined, APP_SHARE_URL],
])('a page that leads back to %s stands at %s', (returnUrl, origin) => {
  expect(onrampCheckoutBaseUrl({ returnUrl })).toBe(origin);
});
