/*
 * Answers read requests about the venue from a World. The type in a request picks an entry of one
 * table; the shape of that entry checks the body, and its answer function then gathers the reply
 * from the markets or from one account. A body that does not fit and a coin that does not exist
 * both end as undefined. An address without an account is read through a blank one, so the account
 * answers need no case of their own for it. The streams use allMids and accountOrBlank too, which
 * keeps both ways of asking in agreement.
 */
import type { InfoAnswer, InfoCalls, InfoType, SpotMeta } from '@contract/venue';
import { liveAgents } from '../accounts/approvals';
import { borrowLendState, RESERVES } from '../accounts/earn';
import { fundingRate, HOUR_MS, premium } from '../accounts/funding';
import { visibleLedger } from '../accounts/heldBack';
import { leverageOf } from '../accounts/margin';
import { basicOrder, historicalOrder, openOrder } from '../accounts/orders';
import { activationFee } from '../accounts/transfers';
import {
  address,
  cloid,
  MISFIT,
  oneOf,
  optional,
  record,
  text,
  whole,
  type Shape,
} from '../requests/shape';
import { feeRates } from '../trading/fills';
import { aggregated, bookAt, bookSides } from '../world/book';
import { candles, INTERVALS } from '../world/candles';
import { fmtFixed, fmtUnits } from '../world/decimal';
import { SPOT_ASSETS_FROM } from '../world/listings';
import {
  firstTick,
  isSpot,
  midUnits,
  timeOfTick,
  type Market,
  type Markets,
} from '../world/markets';
import type { Account, Order } from '../world/records';
import { recentTrades } from '../world/trades';
import { accountOf, createAccount, type World } from '../world/world';
import { clearinghouse, portfolio, spotBalances } from './accountAnswers';
import { spotAssetCtx } from './figures';

const BOOK_LEVELS = 20;
/**
 * Caps the order and TWAP histories as well as the fills.
 */
const MOST_FILLS = 2_000;
/**
 * Caps funding payments, ledger updates and the hours of a coin's funding history.
 */
const MOST_ROWS = 500;

/**
 * Ties the shape of a request to the function that answers it, so that an entry of the table
 * cannot check one type and answer another.
 */
interface Read<T extends InfoType> {
  ask: Shape<{ type: T } & InfoCalls[T]['ask']>;
  /** Undefined: there is no such coin. */
  answer(world: World, ask: InfoCalls[T]['ask']): InfoAnswer<T> | undefined;
}

const user = { user: address };
const coin = { coin: text };
const dex = { dex: optional(text) };

/** What a request must hold beside its type. */
const reads: { [T in InfoType]: Read<T> } = {
  allMids: {
    ask: asked('allMids', dex),
    // A request without a dex means the main one, whose name is the empty string.
    answer: ({ markets }, { dex }) => allMids(markets, dex ?? ''),
  },
  l2Book: {
    ask: asked('l2Book', { ...coin, nSigFigs: optional(oneOf(2, 3, 4, 5)) }),
    // The time is that of the current tick, not of the clock, because the levels are those of that
    // tick. Levels are merged to nSigFigs figures before the cut to 20, so a coarse book still
    // shows up to 20 levels a side.
    answer: ({ markets }, { coin, nSigFigs }) =>
      ofMarket(markets, coin, (market) => ({
        time: timeOfTick(markets, markets.tick),
        levels: bookSides(aggregated(bookAt(market, markets.tick), nSigFigs), BOOK_LEVELS),
      })),
  },
  candleSnapshot: {
    ask: asked('candleSnapshot', {
      req: record({ ...coin, interval: oneOf(...INTERVALS), startTime: whole, endTime: whole }),
    }),
    answer: ({ markets }, { req }) =>
      ofMarket(markets, req.coin, (market) =>
        candles(markets, market, req.interval, req.startTime, req.endTime),
      ),
  },
  recentTrades: {
    ask: asked('recentTrades', coin),
    // Turned round to put the newest trade first; the trades stream sends the same list the other
    // way.
    answer: ({ markets }, { coin }) =>
      ofMarket(markets, coin, (market) => recentTrades(markets, market).reverse()),
  },
  fundingHistory: {
    ask: asked('fundingHistory', { ...coin, startTime: whole, endTime: whole }),
    answer: ({ markets }, { coin, startTime, endTime }) =>
      ofMarket(markets, coin, (market) => fundingHistory(markets, market, startTime, endTime)),
  },
  clearinghouseState: {
    ask: asked('clearinghouseState', { ...user, ...dex }),
    answer: (world, { user, dex }) => clearinghouse(world, accountOrBlank(world, user), dex ?? ''),
  },
  spotClearinghouseState: {
    ask: asked('spotClearinghouseState', user),
    answer: (world, { user }) => ({ balances: spotBalances(world, accountOrBlank(world, user)) }),
  },
  activeAssetData: {
    ask: asked('activeAssetData', { ...user, ...coin }),
    answer: (world, { user, coin }) =>
      ofMarket(world.markets, coin, (market) => {
        // A spot pair has no leverage to show and is answered just like an unknown coin.
        if (isSpot(market)) return undefined;
        const account = accountOrBlank(world, user);
        const stale = account.staleLeverage.get(coin);
        // For a while after a change the former leverage is still shown. With until = 5000 a read
        // at 4999 gets the stale value, and one at 5000 gets what leverageOf says.
        const isStale = stale !== undefined && world.now < stale.until;
        const { value, isolated } = isStale ? stale.shown : leverageOf(account, market);
        return { leverage: { type: isolated ? 'isolated' : 'cross', value } };
      }),
  },
  userAbstraction: {
    ask: asked('userAbstraction', user),
    answer: (world, { user }) => accountOrBlank(world, user).mode,
  },
  portfolio: {
    ask: asked('portfolio', user),
    answer: (world, { user }) => portfolio(world, accountOrBlank(world, user)),
  },
  frontendOpenOrders: {
    ask: asked('frontendOpenOrders', { ...user, ...dex }),
    answer: (world, { user, dex }) => {
      const account = accountOrBlank(world, user);
      return openOrders(world, account, dex).map((order) => openOrder(account, order));
    },
  },
  openOrders: {
    ask: asked('openOrders', { ...user, ...dex }),
    answer: (world, { user, dex }) =>
      openOrders(world, accountOrBlank(world, user), dex).map(basicOrder),
  },
  orderStatus: {
    ask: asked('orderStatus', { ...user, oid: cloid }),
    answer: (world, { user, oid }) => {
      const account = accountOrBlank(world, user);
      // Two steps: the client's id leads to the venue's number, and that to the order. An unknown
      // client id falls back to number 0, and finding no order there gives unknownOid.
      const order = account.orders.get(account.oidOfCloid.get(oid) ?? 0);
      if (!order) return { status: 'unknownOid' };
      return { status: 'order', order: { status: order.status, order: historicalOrder(order) } };
    },
  },
  historicalOrders: {
    ask: asked('historicalOrders', user),
    answer: (world, { user }) => newest(accountOrBlank(world, user).orderHistory, MOST_FILLS),
  },
  userFills: {
    ask: asked('userFills', user),
    answer: (world, { user }) => newest(accountOrBlank(world, user).fills, MOST_FILLS),
  },
  userFillsByTime: {
    ask: asked('userFillsByTime', { ...user, startTime: whole }),
    answer: (world, { user, startTime }) =>
      since(accountOrBlank(world, user).fills, startTime, MOST_FILLS),
  },
  userFunding: {
    ask: asked('userFunding', { ...user, startTime: whole }),
    answer: (world, { user, startTime }) =>
      since(accountOrBlank(world, user).funding, startTime, MOST_ROWS),
  },
  userNonFundingLedgerUpdates: {
    ask: asked('userNonFundingLedgerUpdates', { ...user, startTime: whole }),
    answer: (world, { user, startTime }) => {
      // Ledger entries wrap their row, and the rows must be taken out first because since()
      // filters by the time of the row itself.
      const rows = visibleLedger(world, accountOrBlank(world, user)).map(({ row }) => row);
      return since(rows, startTime, MOST_ROWS);
    },
  },
  twapHistory: {
    ask: asked('twapHistory', user),
    answer: (world, { user }) => newest(accountOrBlank(world, user).twapHistory, MOST_FILLS),
  },
  userTwapSliceFills: {
    ask: asked('userTwapSliceFills', user),
    answer: (world, { user }) => newest(accountOrBlank(world, user).sliceFills, MOST_FILLS),
  },
  spotMeta: { ask: asked('spotMeta', {}), answer: ({ markets }) => spotMeta(markets) },
  spotMetaAndAssetCtxs: {
    ask: asked('spotMetaAndAssetCtxs', {}),
    answer: ({ markets }) => [
      spotMeta(markets),
      listedPairs(markets).map((market) => spotAssetCtx(markets, market)),
    ],
  },
  userFees: { ask: asked('userFees', user), answer: () => feeRates },
  allBorrowLendReserveStates: {
    ask: asked('allBorrowLendReserveStates', {}),
    answer: () => RESERVES,
  },
  borrowLendUserState: {
    ask: asked('borrowLendUserState', user),
    answer: (world, { user }) => borrowLendState(accountOrBlank(world, user), world.now),
  },
  userRole: {
    ask: asked('userRole', user),
    answer: (world, { user }) => {
      // The account is looked for first, so an address that has one is a user even if it also
      // stands among the agents.
      if (accountOf(world, user)) return { role: 'user' };
      return { role: world.masters.has(user) ? 'agent' : 'missing' };
    },
  },
  extraAgents: {
    ask: asked('extraAgents', user),
    answer: (world, { user }) =>
      liveAgents(accountOrBlank(world, user), world.now).map(([address, agent]) => ({
        address,
        ...agent,
      })),
  },
  preTransferCheck: {
    ask: asked('preTransferCheck', { ...user, source: address }),
    answer: (world, { user }) => {
      // Uses accountOf and not accountOrBlank, since the answer must tell an unknown receiver from
      // an empty one.
      const receiver = accountOf(world, user);
      return {
        fee: fmtFixed(activationFee(world, user)),
        isSanctioned: false,
        userExists: receiver !== undefined,
        userHasSentTx: Boolean(receiver?.transactions.length || receiver?.fills.length),
      };
    },
  },
};

/** Undefined: the venue cannot read the request. */
export function answerInfo(world: World, body: unknown): unknown {
  // The body may be anything, null included, so its type is read without assuming an object.
  const type = (body as { type?: unknown } | null)?.type;
  // Own keys count, inherited ones do not: a type such as "toString" would otherwise find a
  // function of Object's prototype and fail further on.
  if (typeof type !== 'string' || !Object.hasOwn(reads, type)) return undefined;
  const { ask, answer } = reads[type as InfoType] as Read<InfoType>;
  const request = ask(body);
  // The cast is needed because the compiler cannot see that this request belongs to this very
  // answer; both were taken from the same entry, which makes it hold.
  return request === MISFIT ? undefined : answer(world, request as never);
}

/** Spot pairs are listed with the main dex. */
export function allMids(markets: Markets, dex: string): Record<string, string> {
  const mids: Record<string, string> = {};
  for (const market of markets.list) {
    if (market.dex === dex && !market.delisted)
      mids[market.coin] = fmtUnits(midUnits(market, markets.tick));
  }
  return mids;
}

/** Nobody has kept anything for an address that the venue does not know. */
export const accountOrBlank = (world: World, user: string): Account =>
  accountOf(world, user) ?? createAccount(user.toLowerCase(), world.now);

/**
 * The literal type becomes one of the checked fields. The cast means the compiler does not compare
 * the other fields with the contract, so they must be kept in step by hand.
 */
function asked<T extends InfoType>(type: T, fields: object): Read<T>['ask'] {
  return record({ type: oneOf(type), ...fields }) as unknown as Read<T>['ask'];
}

/**
 * Undefined for an unknown coin, which answerInfo passes on. The reader may return undefined too,
 * as activeAssetData does for spot.
 */
function ofMarket<T>(markets: Markets, coin: string, read: (market: Market) => T): T | undefined {
  const market = markets.byCoin.get(coin);
  return market && read(market);
}

/** Without those that wait for their entry: they are its children. */
function openOrders(world: World, account: Account, dex = ''): Order[] {
  // The dex is that of the order's market, and without a dex in the request it is the main one. An
  // order whose coin is no longer in byCoin matches no dex and drops out.
  return [...account.working.values()].filter(
    ({ coin, parent }) => parent === null && world.markets.byCoin.get(coin)?.dex === dex,
  );
}

/**
 * The slice makes a copy, so reversing it leaves the account's own list in order. Of rows 1 to 5
 * with most = 2 it gives 5, 4.
 */
const newest = <Row>(rows: Row[], most: number): Row[] => rows.slice(-most).reverse();

/**
 * Oldest first, and the cap cuts off the newest rows, unlike newest(). Whoever wants the rest asks
 * again from the time of the last row; as startTime is inclusive, that row comes once more.
 */
const since = <Row extends { time: number }>(rows: Row[], startTime: number, most: number): Row[] =>
  rows.filter(({ time }) => time >= startTime).slice(0, most);

function fundingHistory(markets: Markets, market: Market, startTime: number, endTime: number) {
  const rows = [];
  // Both ends are narrowed to the time the market has existed: no rates from beyond the current
  // tick and none from before the first one.
  const end = Math.min(endTime, timeOfTick(markets, markets.tick));
  const start = Math.max(startTime, timeOfTick(markets, firstTick(market)));
  // Starts at the first full hour not before start: from 1.5 h to 4 h the rows are for 2, 3 and 4
  // h. An empty or inverted range yields no rows, and a long one stops at 500, counted from its
  // oldest hour.
  for (
    let hour = Math.ceil(start / HOUR_MS) * HOUR_MS;
    hour <= end && rows.length < MOST_ROWS;
    hour += HOUR_MS
  ) {
    rows.push({
      time: hour,
      fundingRate: fmtFixed(fundingRate(markets, market, hour)),
      premium: fmtFixed(premium(markets, market, hour)),
    });
  }
  return rows;
}

function spotMeta(markets: Markets): SpotMeta {
  return {
    tokens: markets.tokens,
    universe: listedPairs(markets).map((market) => ({
      name: market.coin,
      index: market.assetId - SPOT_ASSETS_FROM,
      tokens: [market.baseToken!, market.quoteToken],
    })),
  };
}

/**
 * Serves both halves of spotMetaAndAssetCtxs, so the contexts come in the same order as the
 * universe. A filter added to one half alone would shift them against each other.
 */
const listedPairs = ({ list }: Markets): Market[] =>
  list.filter((market) => isSpot(market) && !market.delisted);
