import { expect, test } from 'vitest';
import { VenueBadResponseError } from '../posting/venueErrors';
import { parseOrderResponse, type OrderExpectation } from './orderAnswer';
import { TPSL_UNCONFIRMED_WARNING } from './orderResult';

const answer = (...statuses: unknown[]) => ({
  status: 'ok',
  response: { type: 'order', data: { statuses } },
});
const resting = { resting: { oid: 7 } };
const filled = { filled: { oid: 7, avgPx: '100.5', totalSz: '2' } };

test.each<[string, unknown[], OrderExpectation, object]>([
  ['rests', [resting], { legs: 1 }, { status: 'resting', oid: 7 }],
  ['is filled', [filled], { legs: 1 }, { status: 'filled', oid: 7, avgPx: '100.5', totalSz: '2' }],
  [
    'rests with its protection',
    [resting, 'waitingForFill', { resting: { oid: 8 } }],
    { legs: 3 },
    { status: 'resting', oid: 7 },
  ],
  [
    'rests, and nothing is said of its protection',
    [resting],
    { legs: 3 },
    { status: 'resting', oid: 7, warning: TPSL_UNCONFIRMED_WARNING },
  ],
  [
    'rests, and its protection is in words that nobody knows',
    [resting, 'queued'],
    { legs: 2 },
    { status: 'resting', oid: 7, warning: TPSL_UNCONFIRMED_WARNING },
  ],
  [
    'rests, and one leg is refused',
    [resting, 'queued', { error: 'Invalid TP/SL price.' }],
    { legs: 3 },
    { status: 'resting', oid: 7, warning: 'TP/SL not placed: Invalid TP/SL price.' },
  ],
  [
    'is refused, whatever became of its legs',
    [{ error: 'Insufficient margin' }, resting],
    { legs: 2 },
    { status: 'error', message: 'Insufficient margin' },
  ],
  [
    'waits for its trigger',
    ['waitingForTrigger'],
    { legs: 1, triggerPrimary: true },
    { status: 'armed' },
  ],
  [
    'waits for its trigger, and is named at once',
    [resting],
    { legs: 1, triggerPrimary: true },
    { status: 'resting', oid: 7, armed: true },
  ],
])('an order %s', (_, statuses, expected, result) => {
  expect(parseOrderResponse(answer(...statuses), expected)).toEqual(result);
});

test('a refusal of the whole action is an outcome too', () => {
  const refused = { status: 'err', response: 'Must deposit before performing actions.' };
  expect(parseOrderResponse(refused)).toEqual({ status: 'error', message: refused.response });
});

test.each<[string, unknown]>([
  ['nothing', null],
  ['a list', []],
  ['another status', { status: 'unknown' }],
  ['a refusal without words', { status: 'err', response: { type: 'order' } }],
  ['another type', { status: 'ok', response: { type: 'default' } }],
  ['no response', { status: 'ok', response: null }],
  ['no statuses', answer()],
  [
    'statuses that are no list',
    { status: 'ok', response: { type: 'order', data: { statuses: {} } } },
  ],
  ['more statuses than legs', answer(resting, resting)],
  ['an empty place', answer(null)],
  ['a trigger for a plain order', answer('waitingForTrigger')],
  ['two outcomes at once', answer({ ...resting, ...filled })],
  ['an order without an id', answer({ resting: { oid: '7' } })],
  ['an order that is null', answer({ resting: null })],
  ['half a fill', answer({ filled: { oid: 7, avgPx: '100' } })],
  ['a refusal that is no text', answer({ error: 5 })],
  ['an unknown outcome', answer({ queued: { oid: 7 } })],
])('%s is no evidence', (_, unclear) => {
  expect(() => parseOrderResponse(unclear, { legs: 1 })).toThrow(VenueBadResponseError);
});
