import { deflateRawSync } from 'node:zlib';
import { describe, expect, test } from 'vitest';
import type { BookLevels } from './bookLevels';
import { applyL2Diff, decodeL2, type L2Diff } from './frame';

const snapshot = {
  coin: 'BTC',
  time: 1,
  levels: [[{ px: '100.5', sz: '2' }], [{ px: '101', sz: '.5'.padStart(3, '0') }]],
};
const diff = { c: 'BTC', t: 2, l: [[{ p: '100', s: '1' }], []], r: [[], [0]] };
const pack = (value: unknown) => deflateRawSync(JSON.stringify(value)).toString('base64');

describe('a frame', () => {
  test('is a snapshot, a plain diff or a packed one', () => {
    expect(decodeL2({ s: snapshot, u: diff })).toEqual({
      kind: 'snapshot',
      coin: 'BTC',
      time: 1,
      book: { bids: [{ price: 100.5, size: 2 }], asks: [{ price: 101, size: 0.5 }] },
    });
    const read = {
      kind: 'diff',
      coin: 'BTC',
      time: 2,
      set: [[{ price: 100, size: 1 }], []],
      gone: [[], [0]],
    };
    expect(decodeL2({ u: diff })).toEqual(read);
    expect(decodeL2({ c: pack(diff) })).toEqual(read);
    expect(decodeL2({ c: pack({ ...diff, c: 'xyz:€𝄞' }) })).toMatchObject({ coin: 'xyz:€𝄞' });
  });

  test.each([
    ['an unknown form', {}],
    ['no record', 'l2'],
    ['text that is not packed', { c: 'QUJD' }],
    ['a packed text that is no diff', { c: pack('BTC') }],
    ['a coin without a name', { u: { ...diff, c: '' } }],
    ['a time of 0', { u: { ...diff, t: 0 } }],
    ['one side only', { u: { ...diff, l: [[]] } }],
    ['a negative position', { u: { ...diff, r: [[-1], []] } }],
    ['a size of 0', { u: { ...diff, l: [[{ p: '100', s: '0' }], []] } }],
    ['an exponent', { u: { ...diff, l: [[{ p: '1e5', s: '1' }], []] } }],
    ['a sign', { u: { ...diff, l: [[{ p: '-1', s: '1' }], []] } }],
    ['a JSON number', { u: { ...diff, l: [[{ p: 100, s: '1' }], []] } }],
  ])('with %s is unreadable', (_, data) => {
    expect(decodeL2(data)).toBeNull();
  });
});

describe('a diff', () => {
  const side = (...prices: number[]) => prices.map((price) => ({ price, size: 1 }));
  const book: BookLevels = { bids: side(100, 99, 98), asks: side(101, 102) };
  const apply = (change: Partial<L2Diff>) =>
    applyL2Diff(book, {
      kind: 'diff',
      coin: 'BTC',
      time: 2,
      set: [[], []],
      gone: [[], []],
      ...change,
    });

  test('replaces, inserts and appends by price', () => {
    const changed = apply({
      set: [
        [
          { price: 99, size: 7 },
          { price: 100.5, size: 8 },
        ],
        [{ price: 103, size: 9 }],
      ],
    });
    expect(changed).toEqual({
      bids: [
        { price: 100.5, size: 8 },
        { price: 100, size: 1 },
        { price: 99, size: 7 },
        { price: 98, size: 1 },
      ],
      asks: [...side(101, 102), { price: 103, size: 9 }],
    });
    expect(book.bids).toEqual(side(100, 99, 98));
  });

  test('removes positions of the side as it was, before it sets levels', () => {
    expect(apply({ gone: [[0, 2], []], set: [side(100.5), []] })).toEqual({
      bids: side(100.5, 99),
      asks: book.asks,
    });
  });

  test('to another book than this one fails', () => {
    expect(apply({ gone: [[], [2]] })).toBeNull();
  });
});
