import { expect, test } from 'vitest';
import { passkeyErrorDetail } from './passkeyErrorDetail';

test.each([
  ['  no answer ', ' (no answer)'],
  [' ', ''],
  ['x'.repeat(130), ` (${'x'.repeat(120)})`],
  [null, ''],
  [new Error('too\n  late'), ' (too late)'],
  [Object.assign(new Error(''), { code: 'E7' }), ' (E7)'],
  [{ name: 'NotAllowedError', code: 'E7', message: 'no' }, ' (NotAllowedError E7: no)'],
  [{ name: 'Error', code: 18, message: 'x'.repeat(130) }, ` (${'x'.repeat(119)}…)`],
])('%o is told as "%s"', (error, detail) => {
  expect(passkeyErrorDetail(error)).toBe(detail);
});
