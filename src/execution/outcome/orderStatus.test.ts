import { expect, test } from 'vitest';
import { VenueBadResponseError } from '../posting/venueErrors';
import { executedSizeOf, parseOrderStatusAnswer } from './orderStatus';

const CLOID = `0x${'ab'.repeat(16)}`;
const answer = (status: string, order: object = {}) => ({
  status: 'order',
  order: { status, order: { oid: 7, cloid: CLOID, origSz: '1.5', sz: '0.0', ...order } },
});

test.each<[string, object, boolean, object]>([
  ['open', {}, false, { status: 'resting', oid: 7 }],
  ['open', {}, true, { status: 'resting', oid: 7, armed: true }],
  ['filled', {}, false, { status: 'filled', oid: 7, avgPx: '', totalSz: '1.5' }],
  ['triggered', {}, true, { status: 'fired', oid: 7, child: { state: 'unknown' } }],
  [
    'triggered',
    { sz: '1.5' },
    false,
    {
      status: 'error',
      oid: 7,
      venueStatus: 'triggered',
      message: 'The venue reports this order as triggered — it was not resubmitted.',
    },
  ],
  [
    'minTradeSpotNtlRejected',
    { sz: '1.5' },
    false,
    {
      status: 'error',
      oid: 7,
      venueStatus: 'rejected',
      message: 'The venue reports this order as rejected — it was not resubmitted.',
    },
  ],
  [
    'canceled',
    { sz: '0.5' },
    false,
    {
      status: 'error',
      oid: 7,
      venueStatus: 'canceled',
      partial: { filledSz: '1', origSz: '1.5' },
      message:
        'The venue reports this order as canceled after 1 of 1.5 filled — it was not resubmitted.',
    },
  ],
])('"%s" with %o, conditional: %s', (status, order, triggerPrimary, result) => {
  const upperCase = { cloid: CLOID.toUpperCase().replace('X', 'x') };
  const read = parseOrderStatusAnswer(
    answer(status, { ...order, ...upperCase }),
    CLOID,
    triggerPrimary,
  );
  expect(read).toEqual(result);
});

test('only a plain "unknown" means that the venue does not have the order', () => {
  expect(parseOrderStatusAnswer({ status: 'unknownOid' }, CLOID)).toBeNull();
  for (const unclear of [
    null,
    'unknownOid',
    { status: 'unknownOid', order: {} },
    { status: 'order' },
    { status: 'order', order: null },
    { status: 'order', order: { status: 'open', order: null } },
    answer('open', { cloid: `0x${'cd'.repeat(16)}` }),
    answer('open', { cloid: null }),
    answer('open', { oid: '7' }),
    answer('paused'),
    answer(''),
  ]) {
    expect(() => parseOrderStatusAnswer(unclear, CLOID)).toThrow(VenueBadResponseError);
  }
});

test.each([
  ['1.50', '0.5', '1'],
  ['0.3', '0.1', '0.2'],
  ['2', '2.0', '0'],
  ['1', '1.5', null],
  ['1', undefined, null],
  ['1e3', '1', null],
])('of %s with %s left, %s is filled', (origSz, sz, filled) => {
  expect(executedSizeOf(origSz, sz)).toBe(filled);
});
