/*
 * Answers the social calls with traders computed from the seed instead of stored. Each handle
 * gives an address, the address gives a key, and figure draws a number from that key and a
 * position, so separate calls agree about the same trader without sharing state. Prices come from
 * the venue. Follows are the exception: they live on the user and change with the put and delete
 * calls.
 */
import type { MarketTrader, paths } from '@contract/backend';
import type { Addr } from '@contract/notation';
import type { Call, Calls } from '../server/calls';
import { isAddr } from '../server/fields';
import { Refusal } from '../server/reply';
import { hashText, keyOf, mix, unit } from '../venue/world/random';
import type { World } from '../world';
import { isoOf } from './iso';

const DAY_MS = 86_400_000;
/**
 * The feed pairs handles with COINS by position, so COINS must be at least as long as this list.
 */
const HANDLES = ['northwind', 'tidepool', 'saltmarsh', 'lanternfish', 'quietriver'];
const COINS = ['BTC', 'ETH', 'SOL', 'HYPE', 'DOGE'];

/** What others do: a few made-up traders, the same for one seed. Follows are kept as they are sent. */
export function addSocialCalls(calls: Calls<paths>) {
  // Odd rows are closed positions and carry a profit or loss; for even rows the spread of 0 adds
  // no fields.
  calls.on('get', '/v1/feed', null, (call) => ({
    events: tradersFor(call).map(({ wallet, key, figure }, i) => ({
      id: `event-${i + 1}`,
      wallet,
      kind: i % 2 ? ('close' as const) : ('open' as const),
      market: COINS[i]!,
      side: unit(mix(key, 1)) < 0.5 ? ('long' as const) : ('short' as const),
      leverage: figure(2, 2, 20, 0),
      riskPctOfEquity: figure(3, 1, 10, 1),
      ts: isoOf(today(call) - i * DAY_MS),
      ...(i % 2 && { pnlPct: figure(4, -10, 30, 2), realizedPnlUsd: figure(5, -200, 900, 2) }),
    })),
  }));

  calls.on('get', '/v1/leaderboard', null, (call) => {
    const { query } = call.incoming;
    // Any other word, or none, sorts by roi.
    const sort = (['pnl', 'vlm'] as const).find((word) => word === query.get('sort')) ?? 'roi';
    const entries = tradersFor(call)
      .map(({ wallet, handle, figure }) => ({
        address: wallet,
        handle,
        roi: figure(6, 0, 2, 4),
        pnl: figure(7, 0, 90_000, 2),
        vlm: figure(8, 1e5, 9e6, 0),
      }))
      .sort((a, b) => Number(b[sort]) - Number(a[sort]))
      .slice(0, Number(query.get('limit') ?? HANDLES.length));
    // Ranks are given after sorting and cutting, so they start at 1 and follow the chosen order.
    return { entries: entries.map((entry, i) => ({ ...entry, rank: i + 1 })) };
  });

  calls.on('get', '/v1/track/{wallet}/receipts', null, (call) => {
    call.user();
    const trader = traderAt(call.world, call.path.wallet);
    // One fill for each coin, buys and sells in turn. Sells alone have a closed profit or loss.
    const fills = COINS.map((coin, i) => ({
      fillId: `${trader.wallet}-${i + 1}`,
      coin,
      side: i % 2 ? ('sell' as const) : ('buy' as const),
      size: trader.figure(10 + i, 0.1, 5, 2),
      price: call.world.venue.figures(coin, call.now)?.midPx ?? '0',
      fee: trader.figure(20 + i, 0.1, 2, 2),
      closedPnl: i % 2 ? trader.figure(30 + i, -50, 200, 2) : '0',
      occurredAt: isoOf(today(call) - i * DAY_MS),
    }));
    return { fills };
  });

  calls.on('get', '/v1/traders/{wallet}/snapshot', null, (call) => {
    call.user();
    const { handle, figure } = traderAt(call.world, call.path.wallet);
    // The same positions and ranges as in the leaderboard, so that both show the same pnl and roi
    // for a wallet. A change to one has to be made to the other.
    const month = { pnl: figure(7, 0, 90_000, 2), roi: figure(6, 0, 2, 4) };
    const equity = figure(9, 1_000, 500_000, 2);
    return { handle, claimed: true, equity, leaderboard: { accountValue: equity, month } };
  });

  calls.on('get', '/v1/markets/{symbol}/traders', null, (call) => {
    // The fallback is 1 and not 0 because the size is divided by it. A notional of 50000 at a
    // price of 2500 gives a size of 20.0000.
    const price = Number(call.world.venue.figures(call.path.symbol, call.now)?.midPx ?? 1);
    // Side, leverage and notional do not depend on the symbol: the same traders hold them in every
    // market, and only size and entry price differ.
    const traders = tradersFor(call).map(({ wallet, handle, key, figure }): MarketTrader => {
      const notional = figure(40, 10_000, 300_000, 2);
      return {
        wallet,
        handle,
        claimed: true,
        eligible: true,
        side: unit(mix(key, 41)) < 0.5 ? 'long' : 'short',
        size: (Number(notional) / price).toFixed(4),
        leverage: figure(42, 2, 20, 0),
        entryPrice: `${price}`,
        notional,
        asOf: isoOf(call.now),
      };
    });
    // The totals are counted from the rows just built, so they match the list.
    const on = (side: MarketTrader['side']) => traders.filter((trader) => trader.side === side);
    const sum = (rows: MarketTrader[]) =>
      rows.reduce((total, { notional }) => total + Number(notional), 0).toFixed(2);
    const [longs, shorts] = [on('long'), on('short')];
    return {
      symbol: call.path.symbol,
      minNotional: '10000',
      traders,
      aggregates: {
        longCount: longs.length,
        shortCount: shorts.length,
        longNotional: sum(longs),
        shortNotional: sum(shorts),
      },
    };
  });

  calls.on('get', '/v1/follows', null, (call) => ({ wallets: [...call.user().follows] }));
  calls.on('put', '/v1/follows/{wallet}', null, (call) => {
    // The address is part of the path, so it is checked by hand here.
    if (!isAddr(call.path.wallet)) throw new Refusal(400, 'INVALID_INPUT', 'This is no wallet.');
    // Kept in lower case, as the delete call looks for it that way.
    call.user().follows.add(call.path.wallet.toLowerCase());
    return {};
  });
  calls.on('delete', '/v1/follows/{wallet}', null, (call) => {
    call.user().follows.delete(call.path.wallet.toLowerCase());
    return {};
  });

  /** Nobody copies anybody here. */
  calls.on('get', '/v1/me/copies', null, (call) => {
    call.user();
    return { relationships: [] };
  });
  calls.on('get', '/v1/me/earnings', null, (call) => {
    call.user();
    return { currency: 'USDC', total: '0' };
  });
}

function tradersFor(call: Pick<Call, 'user' | 'world'>) {
  call.user();
  return HANDLES.map((handle) => traderAt(call.world, addressOf(call.world, handle)));
}

/** Whoever is asked for has figures. */
function traderAt(world: World, address: Addr) {
  const wallet = address.toLowerCase();
  const key = keyOf(world.options.seed, wallet);
  const handle = HANDLES.find((name) => addressOf(world, name) === wallet) ?? '';
  const figure = (nth: number, least: number, most: number, decimals: number) =>
    (least + (most - least) * unit(mix(key, nth))).toFixed(decimals);
  return { wallet, key, handle, figure };
}

/**
 * 42 characters are the length of an address: 0x and 40 hex digits. The seed goes into the key, so
 * another seed gives other wallets.
 */
const addressOf = ({ options }: World, handle: string): Addr =>
  hashText(keyOf(options.seed, handle), 0).slice(0, 42);

/**
 * Midnight UTC of the current day, which keeps the times in feed and receipts unchanged until the
 * day ends.
 */
const today = ({ now }: { now: number }) => Math.floor(now / DAY_MS) * DAY_MS;
