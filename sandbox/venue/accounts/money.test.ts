/*
 * Plays a long run of seeded random steps on four accounts and checks after each that USDC is
 * neither made nor lost. A step moves time, a price, outside money or one client action. Then the
 * venue's total is held against what came in from outside, every account's money against the sum
 * of its readable rows, and its holdings against its fills. The books keep their place in those
 * rows between steps, so sums part at the step where something went astray. At the end the kinds
 * of steps, fills and order endings seen must include all of HAPPENS.
 */
import type { ExchangeAction, Fill, LedgerDelta, OrderLeg } from '@contract/venue';
import { expect, test } from 'vitest';
import { advance } from '../clockwork';
import { changeMarket, deposit, receive } from '../controls';
import { runAction } from '../requests/exchange';
import { fixed, fmtFixed, fmtUnits, ONE, times, type Fixed } from '../world/decimal';
import { USDC, USDC_IN_TRANSFERS } from '../world/listings';
import { isSpot, midUnits, tickSize, type Market } from '../world/markets';
import { mix, unit } from '../world/random';
import type { Account } from '../world/records';
import { createAccount, createWorld, marketOf, type World } from '../world/world';
import { cashIn, isUnified, moneyInside, SPOT } from './money';

const START = Date.UTC(2026, 0, 10, 12, 30);
const COINS = ['BTC', 'SOL', 'DOGE', 'xyz:TSLA', 'PURR/USDC', '@107'];
/**
 * These start out isolated, yet a random updateLeverage may ask for cross later, so both ways of
 * keeping margin can occur on one coin.
 */
const ISOLATED = ['DOGE', 'xyz:TSLA'];
/**
 * Has to be high enough for all of HAPPENS to turn up. Another seed, or one more throw inside a
 * step, changes the whole run and may leave a rare ending out.
 */
const STEPS = 4_000;
/** Without any of these, the sums would prove less than they seem to. */
const HAPPENS = `order, cancel, updateLeverage, updateIsolatedMargin, twapOrder, borrowLend,
  usdClassTransfer, sendAsset, usdSend, withdraw3, deposit, reward, jump, wait, Close, Buy, Sell, Settlement,
  filled, triggered, siblingFilledCanceled, reduceOnlyCanceled, Liquidated Cross,
  Liquidated Isolated, loss taken over`.split(/,\s+/);

test('thousands of random actions make no USDC and lose none', () => {
  const world = createWorld({
    seed: 7,
    network: 'testnet',
    builder: { address: `0x${'b'.repeat(40)}`, feeTenthsBps: 50 },
    extraMarkets: 0,
    extraDexes: 0,
    startedAt: START,
  });
  const users = ['a', 'b', 'c', 'd'].map((digit) => {
    const account = createAccount(`0x${digit.repeat(40)}`, START);
    world.accounts.set(account.address, account);
    account.builderFees.set(world.options.builder.address, 50);
    for (const coin of ISOLATED) account.leverage.set(coin, { value: 8, isolated: true });
    deposit(world, account, '2000');
    // Opened after the deposit but reading from row 0, so the first 2000 USDC are counted through
    // their ledger row.
    return { account, books: openBooks() };
  });
  const seen = new Set<string>();

  for (let step = 0; step < STEPS; step++) {
    const dice = createDice(step);
    const { account } = users[dice(users.length)]!;
    const what = randomStep(world, account, dice);
    seen.add(what);

    const wrong = [];
    if (moneyInside(world) !== world.moneyIn) wrong.push('the venue as a whole');
    for (const { account, books } of users) {
      // What somebody owns is what their own rows add up to, and what the venue bore for them.
      const owned = moneyOf(account) - account.lossesTakenOver;
      // Reading comes before the loop over `traded`, because it is what enters the new fills
      // there.
      if (owned !== books.read(account)) wrong.push(`the money of ${account.address}`);
      for (const [coin, traded] of books.traded) {
        if (!isAccountedFor(world, account, coin, traded))
          wrong.push(`${coin} of ${account.address}`);
      }
      for (const [token, { total }] of account.spot) {
        // Perpetuals of a unified account settle in its spot USDC, so a loss may push that below
        // zero while positions still stand behind it. Other tokens, and USDC in other modes, may
        // not go below zero.
        const mayOwe = token === USDC && isUnified(account);
        if (total < 0n && !mayOwe) wrong.push(`token ${token} of ${account.address}`);
      }
    }
    if (wrong.length) throw new Error(`Step ${step}, ${what}: wrong is ${wrong.join(', ')}`);
  }

  for (const { account } of users) {
    // Cuts the side off: "Close Long" counts as "Close", and "Liquidated Cross Short" as
    // "Liquidated Cross".
    for (const { dir } of account.fills) seen.add(dir.replace(/ (Long|Short)$/, ''));
    for (const { status } of account.orderHistory) seen.add(status);
    if (account.lossesTakenOver > 0n) seen.add('loss taken over');
  }
  expect([...seen]).toEqual(expect.arrayContaining(HAPPENS));
}, 60_000);

/**
 * Unrealized profit is left out, as no row has told it yet. Supplied money counts at its basis
 * rather than its value, since interest enters the books with a borrowLend row.
 */
const moneyOf = (account: Account): Fixed =>
  [...account.lanes.values()].reduce((sum, usdc) => sum + usdc, cashIn(account, SPOT)) +
  [...account.positions.values()].reduce((sum, { margin }) => sum + margin, 0n) +
  account.supply.basis;

/** Of one coin: bought less sold, what was paid for it less what it brought, and the profit told. */
interface Traded {
  size: Fixed;
  /**
   * Signed like the size: 2 bought at 10 and 1 sold at 12 leave a size of 1 and 8 paid.
   */
  paid: Fixed;
  profit: Fixed;
}

/** What is held is what was traded, and the profit is what came of it. */
function isAccountedFor(world: World, account: Account, coin: string, traded: Traded): boolean {
  const token = marketOf(world, coin).baseToken;
  if (token !== null) return traded.size === account.spot.get(token)!.total;
  // A closed position is gone from the map and counts as zero, so the profit told must then equal
  // exactly what the sales brought above the purchases.
  const { size, cost } = account.positions.get(coin) ?? { size: 0n, cost: 0n };
  // With 2 bought at 10 and 1 sold at 12, the coin still held cost 10 and 8 is paid on balance, so
  // the fills must have told a profit of 2.
  return traded.size === size && traded.profit === cost - traded.paid;
}

/** Adds up the rows that a client can read, each once. */
function openBooks() {
  let sum = 0n;
  // Places in the three lists up to which rows are summed. This relies on the lists growing at
  // their end; rows dropped from the front would make later ones be skipped.
  let [fillsRead, ledgerRead, fundingRead] = [0, 0, 0];
  const traded = new Map<string, Traded>();
  const note = ({ coin, side, px, sz, closedPnl, fee, feeToken }: Fill) => {
    const { size, paid, profit } = traded.get(coin) ?? { size: 0n, paid: 0n, profit: 0n };
    // The fill's size has no sign of its own; the side gives it one.
    const change = side === 'B' ? fixed(sz) : -fixed(sz);
    traded.set(coin, {
      size: size + change - (feeToken === 'USDC' ? 0n : fixed(fee)),
      paid: paid + times(change, fixed(px)),
      profit: profit + fixed(closedPnl),
    });
  };
  return {
    traded,
    read(account: Account): Fixed {
      for (const fill of account.fills.slice(fillsRead)) {
        sum += earned(fill);
        note(fill);
      }
      for (const { row } of account.ledger.slice(ledgerRead)) {
        sum += received(account, row.delta);
      }
      for (const { delta } of account.funding.slice(fundingRead)) sum += fixed(delta.usdc);
      fillsRead = account.fills.length;
      ledgerRead = account.ledger.length;
      fundingRead = account.funding.length;
      return sum;
    },
  };
}

function earned({ dir, px, sz, closedPnl, fee, feeToken }: Fill): Fixed {
  // A fee taken in the coin costs no USDC. It comes off the size in `note` instead.
  const feePaid = feeToken === 'USDC' ? fixed(fee) : 0n;
  if (dir === 'Buy') return -times(fixed(px), fixed(sz)) - feePaid;
  if (dir === 'Sell') return times(fixed(px), fixed(sz)) - feePaid;
  // Opening or closing a perpetual moves no purchase price, just the profit and the fee.
  return fixed(closedPnl) - feePaid;
}

function received({ address }: Account, delta: LedgerDelta): Fixed {
  switch (delta.type) {
    case 'deposit':
      return fixed(delta.usdc);
    case 'withdraw':
      return -fixed(delta.usdc) - fixed(delta.fee);
    case 'internalTransfer':
      // The sender bears the fee on top of the amount; the receiver gets the amount whole.
      return delta.destination === address
        ? fixed(delta.usdc)
        : -fixed(delta.usdc) - fixed(delta.fee);
    case 'send':
      // A send to oneself goes from pocket to pocket and leaves the account's sum alone.
      if (delta.user === delta.destination) return 0n;
      return delta.destination === address ? fixed(delta.amount) : -fixed(delta.amount);
    case 'accountActivationGas':
      return -fixed(delta.amount);
    case 'borrowLend':
      return fixed(delta.interestAmount ?? '0');
    // Right for rows that shift money within the account. A new kind of row that brings USDC in or
    // takes it out needs its own case, or the books part from the account.
    default:
      return 0n;
  }
}

type Dice = (sides: number) => number;

function createDice(step: number): Dice {
  let throws = 0;
  // Step and throw number decide the result, so a failing step comes out the same on a rerun.
  // Callers use it as an index and count on 0 to sides - 1.
  return (sides) => Math.floor(unit(mix(mix(99, step), throws++)) * sides);
}

function randomStep(world: World, account: Account, dice: Dice): string {
  world.now += dice(4_000);
  const kind = dice(12);
  if (kind === 0) {
    world.now += dice(5) === 0 ? 3_600_000 : 30_000;
    advance(world);
    return 'wait';
  }
  // Three times out of four a 2 falls through to an ordinary action.
  if (kind === 2 && dice(4) === 0) {
    receive(world, account, world.options.builder.address, `${dice(9)}.25`);
    return 'reward';
  }
  if (kind === 1) {
    const market = marketOf(world, COINS[dice(COINS.length)]!);
    const farther = dice(6) === 0 ? 0.3 : 0.03;
    // The throw spreads evenly from -1 to 1: 500 gives -0.5, and with 0.03 the price goes to 0.985
    // of what it was. One jump in six may go as far as 30 percent.
    const mid = midUnits(market, world.markets.tick) * (1 + farther * (dice(2_001) / 1_000 - 1));
    const delisted = dice(40) === 0;
    changeMarket(world, market, { mid: fmtUnits(Math.round(mid)), delisted });
    advance(world);
    return 'jump';
  }
  // Tops up an account that has lost most of its money, so that it can go on trading.
  if (moneyOf(account) < 300n * ONE) {
    deposit(world, account, '2000');
    return 'deposit';
  }
  const action = randomAction(world, account, dice);
  // The answer is not looked at: many random actions are refused, and a refusal must leave the
  // sums intact too.
  runAction(world, account, action);
  return action.type;
}

function randomAction(world: World, account: Account, dice: Dice): ExchangeAction {
  const market = marketOf(world, COINS[dice(COINS.length)]!);
  const signed = { hyperliquidChain: 'Testnet', signatureChainId: '0x66eee' } as const;
  // The part after the point is not padded: 12 and 5 give "12.5", not "12.05".
  const amount = `${1 + dice(300)}.${dice(100)}`;
  // Can be one of the four users, the sender included, or one of two addresses that the test sets
  // up no account for.
  const other = `0x${'abcdef'[dice(6)]!.repeat(40)}`;
  const nonce = world.now;
  switch (dice(16)) {
    case 0: {
      const orders = [...account.working.values()];
      // With no working orders the throw is over one side and finds nothing, so the cancel names
      // order 1 of asset 0.
      const order = orders[dice(orders.length || 1)];
      const a = order ? marketOf(world, order.coin).assetId : 0;
      return { type: 'cancel', cancels: [{ a, o: order?.oid ?? 1 }] };
    }
    case 1:
      return {
        type: 'updateLeverage',
        asset: market.assetId,
        isCross: dice(2) === 0,
        leverage: 1 + dice(12),
      };
    case 2: {
      const ntli = (dice(200) - 80) * 1_000_000;
      return { type: 'updateIsolatedMargin', asset: market.assetId, isBuy: true, ntli };
    }
    case 3:
      return { type: 'usdClassTransfer', ...signed, amount, toPerp: dice(3) === 0, nonce };
    case 4: {
      // Two neighbours from the list: a throw of 0 gives main dex to xyz, 1 gives xyz to spot, 2
      // gives spot to main dex.
      const [sourceDex = '', destinationDex = ''] = ['', 'xyz', 'spot', ''].slice(dice(3));
      const token = USDC_IN_TRANSFERS;
      const destination = dice(2) ? account.address : other;
      const route = { destination, sourceDex, destinationDex };
      return { type: 'sendAsset', ...signed, ...route, token, amount, fromSubAccount: '', nonce };
    }
    case 5:
      return { type: 'usdSend', ...signed, destination: other, amount, time: nonce };
    case 6:
      return {
        type: 'withdraw3',
        ...signed,
        destination: other,
        amount: String(dice(40)),
        time: nonce,
      };
    case 7: {
      const operation = dice(2) ? 'supply' : 'withdraw';
      const all = operation === 'withdraw' && dice(2) === 0;
      return { type: 'borrowLend', operation, token: 0, amount: all ? null : amount };
    }
    case 8: {
      const s = sizeText(world, market, 200 + dice(400));
      const twap = { a: market.assetId, b: dice(2) === 0, s, r: false, m: 5, t: dice(2) === 0 };
      return { type: 'twapOrder', twap };
    }
    case 9:
      return dice(40)
        ? randomOrder(world, market, dice)
        : { type: 'agentSetAbstraction', abstraction: 'u' };
    default:
      return randomOrder(world, market, dice);
  }
}

function randomOrder(world: World, market: Market, dice: Dice): ExchangeAction {
  const isBuy = dice(2) === 0;
  // As a share of the mid, for a buy: the first two reach above it, the last two stay below. A
  // sell mirrors them, so 1.05 becomes 0.95.
  const distance = [1.05, 1.01, 0.99, 0.97][dice(4)]!;
  const leg = (side: boolean, away: number, t: OrderLeg['t'], r: boolean): OrderLeg => ({
    a: market.assetId,
    b: side,
    p: pxText(world, market, away),
    s,
    r,
    t,
  });
  // `leg` reads this when called, so it must be set before the first leg is made.
  const s = sizeText(world, market, 10 + dice(isSpot(market) ? 200 : 3_000));
  const entry = leg(
    isBuy,
    isBuy ? distance : 2 - distance,
    { limit: { tif: (['Gtc', 'Ioc', 'Alo'] as const)[dice(3)]! } },
    dice(4) === 0,
  );
  if (dice(2)) return { type: 'order', orders: [entry], grouping: 'na' };
  const stop = (tpsl: 'tp' | 'sl', away: number) => {
    const triggerPx = pxText(world, market, isBuy ? away : 2 - away);
    const trigger = { isMarket: dice(2) === 0, triggerPx, tpsl };
    // Closes the entry, with a limit a tenth worse than its trigger: after a buy, 1.02 gives a
    // sell down to 0.918; after a sell, 0.98 gives a buy up to 1.078.
    return leg(!isBuy, isBuy ? away * 0.9 : (2 - away) * 1.1, { trigger }, true);
  };
  const stops = [stop('tp', 1.02), stop('sl', 0.98)];
  return dice(3)
    ? { type: 'order', orders: [entry, ...stops], grouping: 'normalTpsl' }
    : { type: 'order', orders: stops, grouping: 'positionTpsl' };
}

function pxText(world: World, market: Market, share: number): string {
  const px = midUnits(market, world.markets.tick) * share;
  // Taken at the moved price, since the tick can depend on the price itself.
  const step = tickSize(market, px);
  return fmtUnits(Math.round(px / step) * step);
}

function sizeText(world: World, market: Market, value: number): string {
  // 300 USDC at a price of 150 make 2 coins, rounded to the decimals that the market allows.
  const coins = value / (midUnits(market, world.markets.tick) / 1e8);
  return fmtFixed(fixed(coins.toFixed(market.szDecimals)));
}
