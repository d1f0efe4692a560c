import { expect, test, vi } from 'vitest';
import { ask } from '@/platform/dialogs';
import { noteOpenSheet } from '@/ui/openSheets';
import { redirectSystemPath } from './systemLinks';

test.each([
  ['vorlo://', false, null],
  ['vorlo:///?privy_oauth_state=a&privy_oauth_code=b', false, null],
  ['vorlo://qelmarket/BTC', false, '/qelmarket/BTC'],
  ['vorlo:///qwithdraw-detail?id=1', false, '/qwithdraw-detail?id=1'],
  ['vorlo:///', true, 'vorlo:///'],
  // A stranger's link opens an empty page.
  ['vorlo://qwithdraw-confirm?dest=0x1&amount=500&network=hyperliquid', true, '/qwithdraw-confirm'],
  ['vorlo://qfutures?symbol=xyz:TSLA&px=900&amt=500', false, '/qfutures?symbol=xyz%3ATSLA'],
  // The router would read a whole link twice, and follow this one into another.
  ['vorlo://qfutures?x=1%26px%3D900', false, '/qfutures?x=1%26px%3D900'],
  ['vorlo://expo-development-client/?url=a', false, '/expo-development-client/?url=a'],
])('a link %s (starts the app: %s) leads to %s', (path, initial, page) => {
  expect(redirectSystemPath({ path, initial })).toBe(page);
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
