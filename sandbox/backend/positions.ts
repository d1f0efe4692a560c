/*
 * Serves portfolio rows, the history of closed positions and the close call for paper positions.
 * Fills are grouped into episodes, which give ids, opening times and realized pnl, while sizes,
 * margins and prices come from the venue at the moment of the call. horizonOf holds back openings
 * and closings that the backend has not read yet, and the converge call moves that limit up to
 * now.
 */
import type { paths, PortfolioPositionRow } from '@contract/backend';
import type { Dec } from '@contract/notation';
import type { OpenOrder, VenuePosition } from '@contract/venue';
import type { Call, Calls } from '../server/calls';
import { isDec, optional } from '../server/fields';
import { episodesOf, type Episode } from './episodes';
import { isoOf } from './iso';
import { closePaper, paperPositions } from './paper';
import { horizonOf } from './reading';
import { dexesOf, readVenue, spotCoins } from './venueClient';

const USUAL_HISTORY = 500;

export function addPositionCalls(calls: Calls<paths>) {
  calls.on('get', '/v1/portfolio', null, (call) => {
    const user = call.wallet();
    const { withdrawable } = readVenue(call.world, { type: 'clearinghouseState', user });
    return { withdrawable, positions: positionRows(call) };
  });

  // Without a wallet the paper positions are still listed. The coin is taken out of the venue's
  // rows for this route, while the portfolio keeps it.
  calls.on('get', '/v1/positions', null, (call) => [
    ...(call.user().wallet ? positionRows(call).map(({ coin: _, ...row }) => row) : []),
    ...paperPositions(call.world, call.user()),
  ]);

  calls.on('get', '/v1/positions/history', null, (call) => {
    const limit = Number(call.incoming.query.get('limit') ?? USUAL_HISTORY);
    const horizon = horizonOf(call.user(), call.now);
    // Filtered and sorted before the cut, so the limit counts closed episodes within the horizon
    // and keeps the latest.
    const positions = perpetualEpisodes(call)
      .filter(({ closedAt }) => closedAt !== null && closedAt <= horizon)
      .sort((a, b) => b.closedAt! - a.closedAt!)
      .slice(0, limit)
      .map(({ id, coin, side, firstTid, openedAt, isOpeningKnown, closedAt }) => ({
        id,
        symbol: coin,
        side,
        leverage: openingLeverage(call, firstTid),
        openedAt: isoOf(openedAt),
        openedAtIsVenueTime: isOpeningKnown,
        closedAt: isoOf(closedAt!),
      }));
    return { positions };
  });

  calls.on('post', '/v1/positions/converge', null, (call) => {
    call.wallet();
    // From here on the horizon reaches at least this moment, unless the user is in a blind span.
    call.user().readUpTo = call.now;
    return {};
  });

  calls.on('post', '/v1/positions/{id}/close', { fraction: optional(isDec) }, (call) => {
    // Without a fraction the whole position goes. closePaper looks among the paper positions
    // alone, so the id of a venue position ends in not found.
    closePaper(call.user(), call.path.id, call.body.fraction ?? '1');
    return {};
  });
}

/** Null when the opening is no longer known. */
function openingLeverage(call: Call, tid: number): Dec | null {
  const leverage = call.world.venue.openingLeverage(call.wallet(), tid);
  return leverage === null ? null : `${leverage}`;
}

function perpetualEpisodes(call: Call): Episode[] {
  const spot = spotCoins(call.world);
  // Read from time 0, so that the opening of a long-held position is among the fills if the venue
  // still has it.
  const fills = call.world.venue.fillsSince(call.wallet(), 0);
  return episodesOf(fills.filter(({ coin }) => !spot.has(coin)));
}

function positionRows(call: Call): PortfolioPositionRow[] {
  const user = call.wallet();
  const horizon = horizonOf(call.user(), call.now);
  // Keyed by coin, since that is what a venue position can be matched by.
  const open = new Map(
    perpetualEpisodes(call).flatMap((one) => (one.closedAt === null ? [[one.coin, one]] : [])),
  );
  return dexesOf(call.world).flatMap((dex) => {
    const { assetPositions } = readVenue(call.world, { type: 'clearinghouseState', user, dex });
    // Those that wait for an entry stand under it, and are not the position's.
    const orders = readVenue(call.world, { type: 'frontendOpenOrders', user, dex });
    const stops = orders.filter(({ isTrigger, reduceOnly }) => isTrigger && reduceOnly);
    // A position opened after the horizon stays hidden: opened 4 s ago and last read 10 s ago, it
    // is left out. One without an open episode counts as opened at 0 and is shown.
    return assetPositions
      .filter(({ position }) => (open.get(position.coin)?.openedAt ?? 0) <= horizon)
      .map(({ position }) => ({
        ...positionRow(position, open.get(position.coin), stops),
        markPrice: call.world.venue.figures(position.coin, call.now)?.markPx ?? '',
      }));
  });
}

function positionRow(
  position: VenuePosition,
  episode: Episode | undefined,
  stops: OpenOrder[],
): Omit<PortfolioPositionRow, 'markPrice'> {
  const { coin, szi, entryPx, positionValue, marginUsed, liquidationPx, leverage } = position;
  // The first match wins, so of several take profits for a coin one price is shown. Matching the
  // beginning lets market and limit variants of an order type through.
  const stop = (kind: 'Take Profit' | 'Stop') =>
    stops.find((order) => order.coin === coin && order.orderType.startsWith(kind))?.triggerPx ??
    null;
  // The sign of the venue's size gives the side: -0.5 becomes a short of 0.5. Without an episode
  // the id ends in -0 and the realized pnl is 0.
  return {
    id: episode?.id ?? `${coin}-0`,
    symbol: coin,
    coin,
    side: szi.startsWith('-') ? 'short' : 'long',
    status: 'open',
    size: szi.replace('-', ''),
    entryPrice: entryPx,
    liquidationPrice: liquidationPx ?? '',
    notional: positionValue,
    collateral: marginUsed,
    leverage: `${leverage.value}`,
    unrealizedPnl: position.unrealizedPnl,
    realizedPnl: episode?.realizedPnl ?? '0',
    takeProfit: stop('Take Profit'),
    stopLoss: stop('Stop'),
  };
}
