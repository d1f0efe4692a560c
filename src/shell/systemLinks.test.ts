import { expect, test } from 'vitest';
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
