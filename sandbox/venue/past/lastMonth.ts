/*
 * Fills the days of a seeded past that are no ordinary trades: single events at fixed day numbers,
 * and one day on which an isolated BTC trade loses everything. That day is picked from the price
 * path before any hour is lived and travels along as past.liquidation. The hourly loop of the
 * seeding then calls in here, and events act on the shared world and account. Some move the clock
 * on within the hour, so the caller has to set the time anew for the next.
 */
import type { WalletAction } from '@contract/venue';
import { getAddress } from 'viem/utils';
import { markOf } from '../accounts/margin';
import { deposit } from '../controls';
import { DOCUMENT_CHAINS } from '../requests/signer';
import { liquidate } from '../trading/liquidation';
import { fireTriggers } from '../trading/triggers';
import { USDC_IN_TRANSFERS } from '../world/listings';
import { markPx, tickFrom, type Markets } from '../world/markets';
import { hashText, keyOf } from '../world/random';
import { marketOf } from '../world/world';
import { act, order, travelTo, type Past } from './travel';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;

/** What happens once, by the day: in the evening, when no other trade is open. */
const EVENINGS: Record<number, (past: Past) => void> = {
  61: ({ world, account }) => deposit(world, account, '500'),
  62: cancelOrder,
  63: (past) => order(past, 'ETH', { isBuy: true, value: 9_000_000 }), // refused: no such margin
  64: stopOut,
  67: (past) => pay(past, { type: 'usdClassTransfer', amount: '200', toPerp: false }),
  68: (past) => act(past, { type: 'borrowLend', operation: 'supply', token: 0, amount: '120' }),
  69: (past) =>
    pay(past, {
      type: 'sendAsset',
      destination: friendOf(past),
      sourceDex: '',
      destinationDex: '',
      token: USDC_IN_TRANSFERS,
      amount: '25',
      fromSubAccount: '',
    }),
  70: (past) => pay(past, { type: 'usdSend', destination: friendOf(past), amount: '40' }),
  71: (past) => pay(past, { type: 'withdraw3', destination: exchangeOf(past), amount: '150' }),
  // The same address, as another app writes it.
  76: (past) =>
    pay(past, { type: 'withdraw3', destination: exchangeOf(past).toLowerCase(), amount: '60' }),
  80: (past) => act(past, { type: 'borrowLend', operation: 'withdraw', token: 0, amount: null }),
  88: (past) => pay(past, { type: 'withdraw3', destination: friendOf(past), amount: '45.5' }),
};

/**
 * Reached at hour 23; ordinary trades are closed by hour 21 at the latest. A day without an entry
 * does nothing.
 */
export function liveEvening(past: Past, day: number): void {
  EVENINGS[day]?.(past);
}

/** Days on which it may be, and how far BTC has to go against whoever borrowed most. */
const LIQUIDATION_DAYS = { first: 61, last: 87 };
/**
 * At 40 times leverage a trade of 600 USDC sets aside about 15, and a move of 1.6% costs 9.60 of
 * them.
 */
const LIQUIDATING_MOVE = 0.016;
const LONGEST_TRADE_HOURS = 22;

/** The first day that goes far enough one way. */
export function findLiquidation(markets: Markets, begin: number): Past['liquidation'] {
  const btc = markets.byCoin.get('BTC')!;
  const markAt = (time: number) => Number(markPx(btc, tickFrom(markets, time)));
  for (let day = LIQUIDATION_DAYS.first; day <= LIQUIDATION_DAYS.last; day++) {
    const midnight = begin + day * 24 * HOUR_MS;
    const move = markAt(midnight + LONGEST_TRADE_HOURS * HOUR_MS) / markAt(midnight) - 1;
    // Keeps the side that loses: from 100,000 to 98,000 the move is -0.02, so isBuy is true. If no
    // day moves that far, null leaves the ordinary trades in place.
    if (Math.abs(move) >= LIQUIDATING_MOVE) return { day, isBuy: move < 0 };
  }
  return null;
}

/** The day of the liquidation, which has no other trade. */
export function loseAll(past: Past, hour: number): void {
  const { world, account, liquidation } = past;
  if (hour === 0) {
    account.leverage.set('BTC', { value: 40, isolated: true });
    order(past, 'BTC', { isBuy: liquidation!.isBuy, value: 600 });
  }
  liquidate(world, account);
  if (hour <= LONGEST_TRADE_HOURS) return;
  // Dropped before the evening's event, since the one of day 64 trades BTC and would otherwise
  // find 40 times isolated still set.
  account.leverage.delete('BTC');
  liveEvening(past, liquidation!.day);
}

function cancelOrder(past: Past): void {
  const { world, account } = past;
  order(past, 'SOL', { isBuy: true, value: 400, distance: 0.93 });
  // A Map keeps the order of insertion, so the last key is the order just placed.
  const [oid = 0] = [...account.working.keys()].slice(-1);
  travelTo(world, world.now + 10 * MINUTE_MS);
  act(past, { type: 'cancel', cancels: [{ a: marketOf(world, 'SOL').assetId, o: oid }] });
}

/** A trade on the side that will lose within the hour, and a stop on the way there. */
function stopOut(past: Past): void {
  const { world, account } = past;
  const before = markOf(world, 'BTC');
  const btc = marketOf(world, 'BTC');
  // Marks from 5 to 50 minutes ahead are read without moving the clock, and the largest move
  // either way is taken. If BTC goes from 100,000 to 99,400, the trade is a long, its stop waits
  // at 99,700, and the clock then jumps to the moment of 99,400.
  const later = Array.from({ length: 10 }, (_, i) => world.now + (i + 1) * 5 * MINUTE_MS).map(
    (time) => ({ time, move: markPx(btc, tickFrom(world.markets, time)) - before }),
  );
  const size = ({ move }: { move: bigint }) => Math.abs(Number(move));
  const { time, move } = later.sort((a, b) => size(b) - size(a))[0]!;
  const isLong = move < 0n;
  order(past, 'BTC', { isBuy: isLong, value: 1_200 });
  const held = account.positions.get('BTC')!.size;
  order(past, 'BTC', {
    isBuy: !isLong,
    size: isLong ? held : -held,
    reduceOnly: true,
    stopPx: before + move / 2n,
  });
  travelTo(world, time);
  fireTriggers(world, account);
}

/**
 * Distributes over the union, so each action loses the shared keys by itself and keeps its own
 * fields; a plain Omit would leave only the fields that all have in common.
 */
type Terms<Action> = Action extends WalletAction
  ? Omit<Action, 'hyperliquidChain' | 'signatureChainId' | 'nonce' | 'time'>
  : never;

function pay(past: Past, terms: Terms<WalletAction>): void {
  const { now, options } = past.world;
  // These two documents carry their nonce under the name time.
  const isTimed = terms.type === 'withdraw3' || terms.type === 'usdSend';
  const signed = {
    ...DOCUMENT_CHAINS[options.network],
    ...(isTimed ? { time: now } : { nonce: now }),
  };
  act(past, { ...terms, ...signed } as WalletAction);
}

const friendOf = (past: Past): string => addressFrom(past, 'friend');
const exchangeOf = (past: Past): string => addressFrom(past, 'exchange');

function addressFrom({ key }: Past, name: string): string {
  // 0x and the first 40 hex digits of the hash. One past and one name make one address, so the
  // withdrawals of days 71 and 76 go to the same place.
  return getAddress(hashText(keyOf(key, name), 0).slice(0, 42) as `0x${string}`);
}
