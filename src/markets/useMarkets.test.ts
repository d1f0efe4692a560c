import { expect, test } from 'vitest';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { answerReads } from '@/core/testing/answerReads';
import { marketsQuery } from './useMarkets';

const BTC = { symbol: 'BTC', maxLeverage: 40 };

test.each([
  ['a market that was listed since', [BTC, { symbol: 'NEW', maxLeverage: 3 }], true],
  ['a lower maximum', [{ ...BTC, maxLeverage: 20 }], true],
  ['a market that has left', [], false],
  ['a maximum that is not told', [{ symbol: 'BTC' }], false],
  ['no news', [BTC], false],
])('%s: is the list of what may be signed for read again?', async (_, listed, isReadAgain) => {
  queryClient.setQueryData(queryKeys.hlMarkets, { assets: [BTC] });
  answerReads({ '/v1/markets': listed });
  await queryClient.fetchQuery({ ...marketsQuery, staleTime: 0 });
  expect(queryClient.getQueryState(queryKeys.hlMarkets)?.isInvalidated).toBe(isReadAgain);
});

test('a market without a name hides no other', async () => {
  answerReads({ '/v1/markets': [{ maxLeverage: 3 }, BTC] });
  expect(await queryClient.fetchQuery({ ...marketsQuery, staleTime: 0 })).toEqual([BTC]);
});

test('for a market that may never be signed for it is read again once', async () => {
  answerReads({ '/v1/markets': [BTC, { symbol: 'SHOWN', maxLeverage: 3 }] });
  const isReadAgain = async () => {
    queryClient.setQueryData(queryKeys.hlMarkets, { assets: [BTC] });
    await queryClient.fetchQuery({ ...marketsQuery, staleTime: 0 });
    return queryClient.getQueryState(queryKeys.hlMarkets)?.isInvalidated;
  };
  expect([await isReadAgain(), await isReadAgain()]).toEqual([true, false]);
});
