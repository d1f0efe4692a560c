import { extractExpoPathFromURL } from 'expo-router/build/fork/extractPathFromURL';
import { expect, test, vi } from 'vitest';
import { ask } from '@/platform/dialogs';
import { noteOpenSheet } from '@/ui/openSheets';
import { redirectSystemPath } from './systemLinks';

test.each([
  ['vorlo://', false, null],
  ['vorlo:///?privy_oauth_state=a&privy_oauth_code=b', false, null],
  ['vorlo://qelmarket/BTC', false, '/qelmarket/BTC'],
  ['vorlo:///qwithdraw-detail?id=1', false, '/qwithdraw-detail?id=1'],
  ['vorlo:///', true, '/'],
  ['vorlo://qfutures?symbol=xyz:TSLA&px=900&amt=500', false, '/qfutures?symbol=xyz%3ATSLA'],
])('a link %s (starts the app: %s) leads to %s', (path, initial, page) => {
  expect(redirectSystemPath({ path, initial })).toBe(page);
});

const MONEY = 'dest=0x1&network=hyperliquid&amount=500&px=900&amt=500';
const ENCODED = encodeURIComponent(MONEY);
const TICKET = encodeURIComponent(`vorlo://qfutures?${MONEY}`);

test.each([
  `vorlo://qwithdraw-confirm?${MONEY}`,
  `VORLO:///(qel)/qfutures/?${MONEY}&${MONEY}`,
  `vorlo:qfutures?${MONEY}`,
  `vorlo://?${MONEY}`,
  `https://vorlo/qfutures?${MONEY}`,
  // The router decodes a whole link more than once …
  'vorlo://qfutures?%70x=900&%2570x=900&%252570x=900',
  `vorlo://qfutures?x=1%26${ENCODED}`,
  `vorlo://qfutures?x=1%2526${encodeURIComponent(ENCODED)}`,
  `vorlo://qfutures%3F${MONEY}`,
  `vorlo://qfutures#?${MONEY}`,
  // … and follows these into the link that they carry.
  `vorlo://expo-development-client/?url=${TICKET}`,
  `vorlo://expo-development-client/?url=${encodeURIComponent(TICKET)}`,
  `vorlo:///vorlo://expo-development-client/?url=${TICKET}`,
])('the router finds no money in %s', (path) => {
  for (const initial of [true, false]) {
    const page = redirectSystemPath({ path, initial }) ?? '/';
    const { searchParams } = new URL(extractExpoPathFromURL([], page), 'file:');
    expect([...searchParams.keys()].filter((name) => `&${MONEY}`.includes(`&${name}=`))).toEqual(
      [],
    );
  }
});

test('a page that a link opens is not hidden by a sheet or a question', async () => {
  const close = vi.fn();
  const end = noteOpenSheet(close);
  const answer = ask({
    title: 'Sure?',
    buttons: [
      { key: 'yes', label: 'Yes' },
      { key: 'no', label: 'No' },
    ],
  });
  redirectSystemPath({ path: 'vorlo://', initial: false });
  expect(close).not.toHaveBeenCalled();
  redirectSystemPath({ path: 'vorlo://qelmarket/BTC', initial: false });
  expect(close).toHaveBeenCalledOnce();
  expect(await answer).toBeNull();
  end();
});
