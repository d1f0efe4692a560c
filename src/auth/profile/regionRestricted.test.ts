import { expect, test } from 'vitest';
import { regionRestrictedOf } from './regionRestricted';

test.each([
  [{ regionRestricted: true }, true],
  [{ regionRestricted: 'true' }, false],
  [{}, false],
  [undefined, false],
])('a user record %o is restricted: %s', (me, restricted) => {
  expect(regionRestrictedOf(me)).toBe(restricted);
});
