import { expect, test } from 'vitest';
import { isUserFacingMessage, loadFailureReason } from './loadFailure';

const named = (name: string, more: object = {}) => Object.assign(new Error('x'), { name, ...more });
const backend = (code: string, message = 'x') => ({ code, message, retryable: true });

const reasons: [unknown, string, string][] = [
  [named('FetchDeadlineError'), 'timeout', 'venue timeout'],
  [named('RelayTimeoutError'), 'timeout', 'venue timeout'],
  [named('VenueHeldError', { reason: 'probe' }), 'venue throttled', 'venue throttled'],
  [named('VenueHeldError', { reason: 'background' }), 'unknown', 'unknown'],
  [{ kind: 'throttled' }, 'venue throttled', 'venue throttled'],
  [{ kind: 'http', status: 429 }, 'http 429', 'venue throttled'],
  [{ status: 503 }, 'http 503', 'venue http 503'],
  [{ status: 600 }, 'unknown', 'unknown'],
  [{ status: 404.5 }, 'unknown', 'unknown'],
  [backend('UNAVAILABLE'), 'server', 'server'],
  [backend('RATE_LIMITED'), 'rate limited', 'rate limited'],
  [backend('VENUE_UNAVAILABLE'), 'venue unavailable', 'venue unavailable'],
  [backend('CLOSED', ' Trading is paused. '), 'api: Trading is paused.', 'api: Trading is paused.'],
  [backend('CLOSED', 'bad order_id'), 'unknown', 'unknown'],
  [named('VorloApiError', { code: 'INTERNAL' }), 'server', 'server'],
  [new TypeError('Network request failed'), 'network', 'network'],
  [true, 'unknown', 'unknown'],
  [null, 'unknown', 'unknown'],
];

test.each(reasons)('%o is reported as "%s", of the venue as "%s"', (error, reason, ofTheVenue) => {
  expect(loadFailureReason(error)).toBe(reason);
  expect(loadFailureReason(error, 'venue')).toBe(ofTheVenue);
});

test.each([
  ['Try again.', true],
  ['  ok  ', false],
  ['Yes', true],
  ['a'.repeat(160), true],
  ['a'.repeat(161), false],
  ['See https://example.com', false],
  ['Order 0x1234ab was lost', false],
  ['Failed at submitOrder(id)', false],
  ['A TypeError happened', false],
  ['The answer was null', false],
  ['Null is fine', true],
  [{ message: 'Try again.' }, false],
])('%o reads like a sentence for people: %s', (text, plain) => {
  expect(isUserFacingMessage(text)).toBe(plain);
});
