/*
 * Lists the markets that can be traded as perpetuals, in a public catalogue and in a shorter form
 * with the venue's asset ids. Each call reads the venue of the world afresh, and both catalogue
 * calls build their rows with marketRow, so a market looks the same in the list and alone.
 */
import type { paths, ServerMarketRow } from '@contract/backend';
import type { Calls } from '../server/calls';
import { notFound } from '../server/reply';
import type { MarketListing } from '../venue/venue';
import { fixed, fmtFixed, ratio, times } from '../venue/world/decimal';
import type { World } from '../world';

export function addMarketCalls(calls: Calls<paths>) {
  calls.on('get', '/v1/markets', null, ({ world }) =>
    perpetuals(world).flatMap((market) => marketRow(world, market) ?? []),
  );

  calls.on('get', '/v1/markets/{symbol}', null, ({ world, path }) => {
    const market = perpetuals(world).find(({ coin }) => coin === path.symbol);
    const row = market && marketRow(world, market);
    if (!row) throw notFound('This market');
    return row;
  });

  /** Unlike the catalogue, only for whoever is signed in. */
  calls.on('get', '/v1/hyperliquid/markets', null, (call) => {
    call.user();
    return {
      env: call.world.options.network,
      assets: perpetuals(call.world).map(({ coin, dex, assetId, szDecimals, maxLeverage }) => ({
        symbol: coin,
        assetId,
        szDecimals,
        maxLeverage,
        ...(dex && { dex }),
      })),
    };
  });
}

function perpetuals({ venue }: World): MarketListing[] {
  // Spot pairs and delisted markets are left out here, so asking for one by its symbol ends as not
  // found.
  return venue.markets().filter(({ dex, delisted }) => dex !== 'spot' && !delisted);
}

function marketRow(world: World, market: MarketListing): ServerMarketRow | null {
  const { coin, dex, szDecimals, maxLeverage } = market;
  const figures = world.venue.figures(coin, world.now());
  // Without figures there is no row: the list skips the market, and the single call answers not
  // found.
  if (!figures) return null;
  const mark = fixed(figures.markPx);
  const dayBefore = fixed(figures.prevDayPx);
  // A name loses its dex prefix: "abc:GOLD" becomes "GOLD", and without a colon indexOf gives -1,
  // so the whole coin stays. The change is worked out in hundredths of a percent: from 100 to
  // 102.5 is 250, shown as "2.50".
  return {
    symbol: coin,
    name: coin.slice(coin.indexOf(':') + 1),
    ...(dex && { dex }),
    szDecimals,
    maxLeverage,
    price: figures.midPx,
    markPrice: figures.markPx,
    indexPrice: figures.oraclePx,
    high24h: figures.high24h,
    low24h: figures.low24h,
    change24hPct: (Number(ratio(mark - dayBefore, 10_000n, dayBefore)) / 100).toFixed(2),
    fundingRate: figures.funding,
    volume24h: figures.dayNtlVlm,
    openInterest: fmtFixed(times(fixed(figures.openInterest), mark)),
  };
}
