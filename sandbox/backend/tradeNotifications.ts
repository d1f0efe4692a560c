/*
 * Turns changes at the venue into notifications when asked. noteTrades gathers ended orders,
 * liquidations and finished TWAPs since the last look, has each worded by its own function, and
 * passes them to notify from the oldest to the newest. The user record holds the marks of the last
 * look: a change counter, a time for orders and TWAPs, and a trade id for fills. Ids built from
 * the order, TWAP or fill keep one event from being told twice.
 */
import type { NotificationData } from '@contract/backend';
import type { Fill, TwapHistory } from '@contract/venue';
import type { OrderView } from '../venue/venue';
import type { World } from '../world';
import { notify } from './notify';
import type { BackendUser } from './users';
import { readVenue, spotCoins } from './venueClient';

/** A seeded history would otherwise greet its user with hundreds of unread rows. */
const OLD_NEWS_MS = 86_400_000;

/** Writes what happened to a user's orders and positions since it was last asked. */
export function noteTrades(world: World, user: BackendUser) {
  const { wallet, notedTid } = user;
  const changes = wallet ? world.venue.changesOf(wallet) : 0;
  // An unchanged counter means nothing new, which spares all the reading below.
  if (!wallet || changes === user.notedChanges) return;
  user.notedChanges = changes;
  const spot = spotCoins(world);
  const ended = world.venue
    .orders(wallet, user.notedUpTo)
    .filter(({ status }) => !['open', 'triggered'].includes(status))
    .map((order) => ({ at: order.statusTimestamp, ...orderNews(order, spot.has(order.coin)) }));
  const fills = world.venue.fillsSince(wallet, notedTid);
  const liquidated = fills
    .filter(({ dir }) => dir.startsWith('Liquidated'))
    .map((fill) => ({ at: fill.time, ...liquidationNews(fill) }));

  // TWAP times are whole seconds. One that ended at 5,700 ms may read 5,000, and after a look at
  // 5,200 it would be missed without the extra second. Repeats let in by this are caught by their
  // id.
  const twaps = readVenue(world, { type: 'twapHistory', user: wallet })
    .filter(
      ({ time, status }) => status.status !== 'activated' && time * 1000 > user.notedUpTo - 1000,
    )
    .map((row) => ({ at: row.time * 1000, ...twapNews(row) }));

  // Sorting is stable, so the reversal decides the order among orders that ended in the same
  // millisecond.
  const oldestFirst = [...ended.reverse(), ...liquidated, ...twaps].sort((a, b) => a.at - b.at);
  for (const { at, ...news } of oldestFirst) {
    // Asked twice within a millisecond, the same order would be told of again.
    if (user.notifications.some(({ id }) => id === news.id)) continue;
    notify(world, user, { ...news, read: at < world.now() - OLD_NEWS_MS }, at);
  }
  user.notedUpTo = world.now();
  // Without new fills the old mark stays.
  user.notedTid = fills.at(-1)?.tid ?? notedTid;
}

function orderNews(order: OrderView, isSpot: boolean) {
  const { oid, coin, side, status, tpsl, triggeredAt } = order;
  // What was cancelled after it had filled in part is news of the part.
  const isFilled = Number(order.filledSz) > 0;
  // A trigger counts as a stop or a take profit only if the order could do no more than reduce the
  // position.
  const fired = triggeredAt !== null && order.reduceOnly ? tpsl : null;
  const data: NotificationData = {
    coin,
    ...(isSpot && { assetClass: 'spot', pairIndex: Number(coin.slice(1)) || 0 }),
    oid,
    side: side === 'B' ? 'buy' : 'sell',
    sz: isFilled ? order.filledSz : order.origSz,
    ...(isFilled ? { px: order.avgPx } : { status }),
    ...(isFilled && Number(order.closedPnl) !== 0 && { pnl: order.closedPnl }),
    ...(isFilled && Number(order.sz) > 0 && { unfilledSz: order.sz }),
  };
  // Filling is asked first: a triggered stop that filled nothing is still told as canceled.
  const type = !isFilled ? 'canceled' : fired ? `${fired}_triggered` : 'filled';
  const title = isFilled ? 'Order filled' : 'Order ended';
  return { id: `order-${oid}`, type: `trade.${type}`, title, body: coin, data };
}

function twapNews({ twapId = 0, state, status: { status, description: reason } }: TwapHistory) {
  const { coin, side, executedSz: sz, minutes } = state;
  const traded = { side: side === 'B' ? 'buy' : 'sell', sz, minutes };
  const data = { coin, status, ...traded, ...(reason && { reason }) };
  return { id: `twap-${twapId}`, type: 'trade.twap_done', title: 'TWAP ended', body: coin, data };
}

function liquidationNews({ tid, coin, startPosition, px }: Fill) {
  // The sign of the position before the fill tells which side was liquidated: -2 was a short.
  const side = startPosition.startsWith('-') ? 'short' : 'long';
  const data = { coin, side, px };
  return { id: `fill-${tid}`, type: 'risk.liquidated', title: 'Liquidated', body: coin, data };
}
