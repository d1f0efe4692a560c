/*
 * Runs `homeBannerKind` over a table of referral summaries and trading states.
 */
import { expect, test } from 'vitest';
import { homeBannerKind } from './homeBannerKind';

test.each([
  ['somebody new', { lifetimeVolume: '0.00' }, false, 'enterCode'],
  ['a volume that cannot be read', { lifetimeVolume: 'none' }, false, 'enterCode'],
  ['who was invited', { lifetimeVolume: '0', referredBy: 'ANN' }, false, 'invite'],
  ['who has traded elsewhere', { lifetimeVolume: '0' }, true, 'invite'],
  ['who may have traded', { lifetimeVolume: '0' }, null, 'invite'],
  ['a volume', { lifetimeVolume: '12.5' }, false, 'invite'],
  ['an unread summary', undefined, false, 'invite'],
])('%s: the banner asks for a code only while one would count', (_, summary, traded, kind) => {
  // Only a `traded` of exactly false can give 'enterCode'; null means not known and gives
  // 'invite', so a doubt never offers a code.
  expect(homeBannerKind(summary as never, traded)).toBe(kind);
});
