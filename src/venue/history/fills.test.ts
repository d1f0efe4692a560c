import { describe, expect, test } from 'vitest';
import { sentFill } from '../testing/accountAnswers';
import { openFakeAccount } from '../testing/fakeAccount';
import { stopClock } from '../testing/fakeTime';
import { fillKey, parseUserFills } from './fills';

const USER = ' 0xAbC';
const dust = sentFill({ tid: 0, dir: 'Spot Dust Conversion', coin: '@3' });
const parse = (...fills: unknown[]) => parseUserFills(fills, USER);

stopClock();

test('a fill is read in numbers', () => {
  expect(parse(sentFill({ builderFee: undefined }), dust)).toEqual([
    {
      coin: 'BTC',
      side: 'B',
      px: 90_000,
      sz: 0.1,
      time: 1_700_000_000_000,
      startPosition: 0,
      dir: 'Open Long',
      closedPnl: 0,
      fee: 4.05,
      builderFee: 0,
      feeToken: 'USDC',
      oid: 5_000_000_001,
      tid: 700_000_000_001,
      crossed: true,
      hash: '0xab',
      liquidation: false,
    },
  ]);
});

test('what the venue itself settles may come at no price, and without an id', () => {
  const settled = sentFill({ dir: 'Expiry', px: '0.0', tid: 0, closedPnl: '-5' });
  expect(parse(settled)).toMatchObject([{ px: 0, tid: 0, closedPnl: -5 }]);
  const all = parse(settled, { ...settled, coin: 'ETH', closedPnl: '0.0', fee: '0' }, dust);
  expect(new Set(all.map(fillKey)).size).toBe(2);
});

test.each([
  [{}, true, undefined],
  [{ liquidatedUser: '0xABC ' }, true, '0xABC '],
  [{ liquidatedUser: '0xdef' }, false, '0xdef'],
])('with %o the user was liquidated: %s', (liquidation, isOwn, liquidatedUser) => {
  const [fill] = parse({ ...sentFill(), liquidation });
  expect(fill).toMatchObject({ liquidation: isOwn });
  expect(fill!.liquidatedUser).toBe(liquidatedUser);
});

describe('one fill that cannot be read voids the answer', () => {
  test.each([
    ['a price below zero', { px: '-1' }],
    ['a fee that is null', { builderFee: null }],
    ['a size that is a number', { sz: 1 }],
    ['an unknown side', { side: 'C' }],
  ])('%s', (_, fields) => {
    expect(() => parse(sentFill(), { ...sentFill(), ...fields })).toThrow(
      'userFills: unrecognized answer',
    );
  });
});

test('a full answer lacks the newest fills, even when some rows of it are no trades', async () => {
  const rows = Array.from({ length: 2000 }, (_, index) => (index === 0 ? dust : sentFill()));
  const { account, answers } = openFakeAccount({ userFillsByTime: rows });
  expect(await account.fetchUserFillsSince(USER, 1)).toMatchObject({ complete: false });
  answers.userFillsByTime = rows.slice(1);
  expect(await account.fetchUserFillsSince(USER, 1)).toMatchObject({ complete: true });
});
