/*
 * Answers the calls that read, extend and shorten a user's set of watched symbols. Only adding
 * checks the symbol against the venue's markets.
 */
import type { paths } from '@contract/backend';
import type { Calls } from '../server/calls';
import { Refusal } from '../server/reply';
import type { World } from '../world';

export function addWatchlistCalls(calls: Calls<paths>) {
  calls.on('get', '/v1/me/watchlist', null, (call) => ({ symbols: [...call.user().watchlist] }));

  calls.on('put', '/v1/me/watchlist/{symbol}', null, (call) => {
    const { watchlist } = call.user();
    if (!isMarket(call.world, call.path.symbol)) {
      throw new Refusal(400, 'INVALID_INPUT', `There is no market ${call.path.symbol}.`);
    }
    watchlist.add(call.path.symbol);
    return {};
  });

  // Not checked against the markets: a symbol that was never in the set gets the same empty
  // answer.
  calls.on('delete', '/v1/me/watchlist/{symbol}', null, (call) => {
    call.user().watchlist.delete(call.path.symbol);
    return {};
  });
}

/** Spot pairs are kept as `spot:` and the pair's index. */
function isMarket({ venue }: World, symbol: string): boolean {
  // The asset id 10,003 of a spot pair matches `spot:3`, never its coin name; elsewhere the coin
  // itself must match.
  return venue
    .markets()
    .some(({ coin, dex, assetId }) =>
      dex === 'spot' ? symbol === `spot:${assetId - 10_000}` : symbol === coin,
    );
}
