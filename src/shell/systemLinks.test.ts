import { expect, test, vi } from 'vitest';
import { ask } from '@/platform/dialogs';
import { noteOpenSheet } from '@/ui/openSheets';
import { redirectSystemPath } from './systemLinks';

test.each([
  ['vorlo://', false, null],
  ['vorlo:///?privy_oauth_state=a&privy_oauth_code=b', false, null],
  ['vorlo://qelmarket/BTC', false, 'vorlo://qelmarket/BTC'],
  ['vorlo:///qwithdraw-detail?id=1', false, 'vorlo:///qwithdraw-detail?id=1'],
  ['vorlo:///', true, 'vorlo:///'],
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
