import { expect, test } from 'vitest';
import { describeError, describeUrl, stamp } from './probeTexts';

test.each([
  ['https://pay.test/buy', 'https://pay.test/buy', ''],
  [
    'https://pay.test/buy?a=1&&signature=ab%3D&note=x%20y#signature=more',
    'https://pay.test/buy',
    'a=1\nsignature=<redacted 5 chars>\nnote=x y',
  ],
  [
    'https://pay.test?X-Signature=a=b&flag',
    'https://pay.test',
    'X-Signature=<redacted 3 chars>\nflag=',
  ],
  ['https://pay.test?odd=%E0%A4%A&next=/a?b', 'https://pay.test', 'odd=%E0%A4%A\nnext=/a?b'],
])('%s is told without what signs it', (url, hostPath, query) => {
  expect(describeUrl(url)).toEqual({ hostPath, query });
});

const circular: Record<string, unknown> = {};
circular.self = circular;

test.each([
  [{ code: 'no_card', status: 404 }, 'code=no_card | status=404'],
  [new TypeError('offline'), 'name=TypeError | message=offline'],
  [
    { status: '404', response: { status: 502, url: 'https://pay.test/status?signature=secret' } },
    'response.status=502 | response.url=https://pay.test/status',
  ],
  [{ response: null }, '{"response":null}'],
  [{}, '{}'],
  [circular, '[object Object]'],
  ['refused', 'refused'],
  [undefined, 'undefined'],
])('a developer reads of %o', (thrown, text) => {
  expect(describeError(thrown)).toBe(text);
});

test('a line of the log begins with the time of day in UTC', () => {
  expect(stamp(Date.UTC(2026, 11, 6, 9, 41, 7, 123))).toBe('09:41:07.123');
});
