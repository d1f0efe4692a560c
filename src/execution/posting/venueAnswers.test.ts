/*
 * Checks how raw venue answers become a success, a refusal or no verdict at all. Small builders
 * wrap a status in the envelope that the parsers unpack, and two tables feed the results in. The
 * first table expects returned values, the second a thrown error, because an unreadable answer
 * must not pass for a refusal. The last test takes a wallet address out of a refusal's text.
 */
import { expect, test } from 'vitest';
import {
  parseSimpleAnswer,
  parseTwapCancelResponse,
  parseTwapOrderResponse,
  staleAgentAddressFromRejection,
} from './venueAnswers';

const ok = (type: string, data: unknown) => ({ status: 'ok', response: { type, data } });
const refusal = { status: 'err', response: 'No such order' };
const refused = (message: string) => ({ ok: false, message });

const twap = (status: unknown) => ok('twapOrder', { status });
const twapEnd = (status: unknown) => ok('twapCancel', { status });

// A twapId of 0 counts as success: the parser checks what kind of number it is, not whether it is
// truthy.
test.each([
  [parseSimpleAnswer, { status: 'ok' }, { ok: true }],
  [parseSimpleAnswer, refusal, refused('No such order')],
  [parseTwapOrderResponse, twap({ running: { twapId: 0 } }), { ok: true, twapId: 0 }],
  [parseTwapOrderResponse, twap({ error: 'Too small' }), refused('Too small')],
  [parseTwapOrderResponse, refusal, refused('No such order')],
  [parseTwapCancelResponse, twapEnd('success'), { ok: true }],
  [parseTwapCancelResponse, twapEnd({ error: 'Ended' }), refused('Ended')],
])('%o reads %o', (parse, answer, result) => {
  expect(parse(answer as never)).toEqual(result);
});

test.each([
  [parseSimpleAnswer, { status: 'err' }, 'unrecognized venue response shape'],
  [parseSimpleAnswer, { status: 'maybe', response: 'x' }, 'unrecognized venue response shape'],
  [parseSimpleAnswer, { status: 'err', response: 'Invalid nonce' }, 'refused as a repetition'],
  [
    parseTwapOrderResponse,
    { status: 'err', response: 'Duplicate nonce' },
    'refused as a repetition',
  ],
  [parseTwapOrderResponse, twap({ running: { twapId: '12' } }), 'without a venue twapId'],
  [parseTwapOrderResponse, twap({ running: { twapId: 1 }, error: 'x' }), 'ambiguous'],
  [parseTwapOrderResponse, twap({ error: ' ' }), 'empty twapOrder error text'],
  [parseTwapOrderResponse, twap({}), 'unrecognized twapOrder status shape'],
  [parseTwapOrderResponse, twap(null), 'ok with no twapOrder status'],
  [parseTwapOrderResponse, { status: 'err', response: ' ' }, 'empty venue rejection text'],
  [parseTwapCancelResponse, twapEnd('running'), 'unrecognized twapCancel status'],
  [parseTwapCancelResponse, twap('success'), "response.type is not 'twapCancel'"],
])('%o takes %o for no evidence', (parse, answer, why) => {
  // Only a part of the message is compared, because the error class passes the reason through
  // `badResponseSentence` first.
  expect(() => parse(answer as never)).toThrow(
    expect.objectContaining({
      name: 'VenueBadResponseError',
      message: expect.stringContaining(why),
    }),
  );
});

test('a refusal names the key that the venue does not know', () => {
  // Twenty pairs make the 40 hex digits that the pattern demands, and the capitals show that the
  // result is lowered.
  const address = `0x${'aB'.repeat(20)}`;
  expect(
    staleAgentAddressFromRejection(`L1 error: User or API Wallet ${address} does not exist.`),
  ).toBe(address.toLowerCase());
  // Two digits are too few for the pattern, so no address is reported.
  expect(staleAgentAddressFromRejection('User or API Wallet 0x12 does not exist')).toBeNull();
  expect(staleAgentAddressFromRejection(undefined)).toBeNull();
});
