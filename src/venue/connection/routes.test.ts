import { expect, test } from 'vitest';
import { createVenueRoutes } from './routes';
import type { VenueSubscription } from './subscription';

const MARKET = 'https://main/info';
const ACCOUNT = 'https://test/info';
const one = createVenueRoutes({ accountInfoUrl: MARKET, marketInfoUrl: MARKET });
const two = createVenueRoutes({ accountInfoUrl: ACCOUNT, marketInfoUrl: MARKET });

const book = (coin: string, nSigFigs?: number) => ({ type: 'l2' as const, coin, nSigFigs });

test.each<[VenueSubscription, string, string]>([
  [{ type: 'userFills', user: '0x1' }, 'account main', 'account test'],
  [{ type: 'trades', coin: 'BTC' }, 'main main', 'main main'],
  [{ type: 'trades', coin: '@107' }, 'main main', 'spot test'],
  [{ type: 'allMids' }, 'main main', 'main main'],
  [book('BTC'), 'main main', 'main main'],
  [book('BTC', 4), 'account main', 'book:4 main'],
  [book('BTC', 5), 'book:5 main', 'book:5 main'],
  [book('@107', 5), 'book:5 main', 'spotbook:5 test'],
])('%j rides %s, and with two networks %s', (subscription, withOne, withTwo) => {
  const lane = (routes: typeof one) => {
    const { lane: name, url } = routes.route(subscription);
    return `${name} ${url.replace(/^wss:\/\/(\w+)\/ws$/, '$1')}`;
  };
  expect([lane(one), lane(two)]).toEqual([withOne, withTwo]);
});

test('spot coins are read where the account is, all others on the main network', () => {
  expect(['BTC', '@107', 'PURR/USDC', 'xyz:A/B'].map(two.infoUrlForCoin)).toEqual([
    MARKET,
    ACCOUNT,
    ACCOUNT,
    MARKET,
  ]);
});
