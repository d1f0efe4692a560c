import { expect, test, vi } from 'vitest';
import type { OrderRoad } from '../posting/orderRoad';
import { orderOwner } from '../session/orderOwner';
import { ANN, SIGNATURE } from '../testing/fakeOrder';
import { endTwap } from './endTwap';

vi.mock('../markets/exitMarkets', () => ({ exitMarketList: async () => null }));
vi.mock('../markets/signableMarket', () => ({ signableMarket: async () => ({ assetId: 0 }) }));

test.each([
  ['TWAP was never placed, already canceled, or filled.', 'ended'],
  ['Too many requests.', 'TwapRejectedError'],
])('a venue that says "%s": %s', async (error, outcome) => {
  const answer = { type: 'twapCancel', data: { status: { error } } };
  const road = {
    nextNonce: () => 1,
    signAction: async () => SIGNATURE,
    post: async () => ({ status: 'ok', response: answer }),
  } as unknown as OrderRoad;
  const owner = orderOwner({ current: { wallet: ANN, subject: 'ann' } });
  const ending = endTwap(
    { symbol: 'BTC', twapId: 7 },
    { owner, ensureAgent: async () => {} },
    road,
  );
  expect(await ending.catch(({ name }: Error) => name)).toBe(outcome);
});
