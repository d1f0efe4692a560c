import { expect, test } from 'vitest';
import { followedLink } from './followedLink';

test.each([
  ['vorlo://', false],
  ['vorlo:///?privy_oauth_state=a&privy_oauth_code=b', false],
  ['vorlo://qelmarket/BTC', true],
  ['vorlo://qsearch?q=eth', true],
])('%s takes the user away from where they are: %s', (path, isFollowed) => {
  expect(followedLink({ path, initial: false })).toBe(isFollowed ? path : null);
  expect(followedLink({ path, initial: true })).toBe(path);
});
