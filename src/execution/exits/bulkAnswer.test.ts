import { expect, test } from 'vitest';
import { parseBulkExchangeResponse } from './bulkAnswer';

const ok = (type: string, ...statuses: unknown[]) => ({
  status: 'ok',
  response: { type, data: { statuses } },
});

test('each part of an answer speaks for itself', () => {
  const refused = { error: 'Order was never placed, already canceled, or filled.' };
  expect(parseBulkExchangeResponse(ok('cancel', 'success', refused, 'done'), 'cancel', 3)).toEqual({
    kind: 'legs',
    legs: [
      { kind: 'cancelled' },
      { kind: 'error', message: refused.error },
      { kind: 'unproven', message: 'unrecognized cancel status entry — not evidence' },
    ],
  });
  const filled = { oid: 7, avgPx: '10.5', totalSz: '2' };
  const statuses = [
    { filled },
    { filled: { oid: 7, avgPx: '10.5' } },
    { resting: { oid: 8 } },
    { resting: {} },
    { error: 'no match' },
    {},
    'waitingForFill',
  ];
  expect(parseBulkExchangeResponse(ok('order', ...statuses), 'order', 7)).toEqual({
    kind: 'legs',
    legs: [
      { kind: 'filled', ...filled },
      { kind: 'unproven', message: 'incomplete filled status — not evidence' },
      { kind: 'resting', oid: 8 },
      { kind: 'unproven', message: 'incomplete resting status — not evidence' },
      { kind: 'error', message: 'no match' },
      { kind: 'unproven', message: 'unrecognized order status shape — not evidence' },
      { kind: 'unproven', message: 'unrecognized order status entry — not evidence' },
    ],
  });
});

test.each<[unknown, string]>([
  ['<html>', 'no venue-shaped body'],
  [{ status: 'err', response: {} }, 'unrecognized venue status'],
  [
    { status: 'err', response: 'Invalid nonce: duplicate nonce 5' },
    'refused as a repetition — not evidence',
  ],
  [{ status: 'ok', response: 'fine' }, "response.type is not 'cancel' — not evidence"],
  [ok('order', 'success', 'success'), "response.type is not 'cancel' — not evidence"],
  [ok('cancel'), 'ok with no statuses'],
  [ok('cancel', 'success'), 'statuses do not cover every requested leg'],
])('%j proves nothing', (answer, message) => {
  expect(parseBulkExchangeResponse(answer, 'cancel', 2)).toEqual({ kind: 'unproven', message });
});

test.each([
  { status: 'err', response: 'Too many requests' },
  ok('order', { error: 'Too many requests' }),
])('%j is about all parts', (answer) => {
  expect(parseBulkExchangeResponse(answer, 'order', 2)).toEqual({
    kind: 'rejected',
    message: 'Too many requests',
  });
});
