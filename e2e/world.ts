import type { NotificationData } from '@contract/backend';
import type {
  CancelAction,
  ExchangeAction,
  ExchangeRequest,
  OrderAction,
  OrderLeg,
} from '@contract/venue';
import { noteArrival } from '../sandbox/backend/arrivals';
import { deliverPurchases } from '../sandbox/backend/cardOrders';
import { notify } from '../sandbox/backend/notify';
import { landWithdrawals } from '../sandbox/backend/withdrawals';
import type { Fault } from '../sandbox/server/faults';
import type { LoggedRequest } from '../sandbox/server/requestLog';
import type { Sandbox } from '../sandbox/start';
import { signRequest } from '../sandbox/venue/requests/signer';
import type { AccountPatch, MarketPatch, OrderView } from '../sandbox/venue/venue';

interface Holding {
  entryPx?: string;
  leverage?: number;
  isolated?: boolean;
}

/** As the venue names them, by the coin bought. */
const SPOT_PAIRS: Record<string, string> = { PURR: 'PURR/USDC', HYPE: '@107', UBTC: '@142' };

/**
 * What a test does to the world and asks of it, past the app: the markets, all that lies between
 * app and venue, and the account of one person.
 */
export class TestWorld {
  private lastNonce = 0;

  constructor(
    private readonly sandbox: Sandbox,
    private readonly email: string,
  ) {}

  /** The same world, and somebody else in it. */
  as = (email: string) => new TestWorld(this.sandbox, email);

  price = (coin = 'BTC') => Number(this.venue.figures(coin, this.now)!.midPx);
  /** A whole price, by so many percent away from the market. */
  away = (percent: number, coin = 'BTC') =>
    String(Math.round(this.price(coin) * (1 + percent / 100)));
  /** All that this price fills or triggers has happened when it returns. */
  move = (mid: string, coin = 'BTC') => this.setMarket(coin, { mid });
  setMarket = (coin: string, patch: MarketPatch) => this.venue.setMarket(coin, patch, this.now);

  /** Balances, for example. Whoever never signed in starts with these alone. */
  setAccount = (patch: AccountPatch) => this.venue.setAccount(this.address, patch, this.now);
  /** The same of somebody whom the app only shows, such as a leader. */
  setAccountOf = (address: string, patch: AccountPatch) =>
    this.venue.setAccount(address, patch, this.now);
  /** Over the bridge, as money comes from outside. */
  deposit = (usdc: string) => this.venue.deposit(this.address, usdc, this.now);
  /** To the wallet on Arbitrum, from where the app has it taken to the venue. */
  arrive = (amountUsdc: string) => {
    const { world } = this.sandbox;
    noteArrival(world, this.user, { address: this.address, amountUsdc }, this.now);
  };
  /** What was paid by card is delivered, without the wait for it. */
  deliverPurchases = () => deliverPurchases(this.sandbox.world, this.user, 0);
  /** A position, entered at the present price unless told otherwise; a short's size is negative. */
  hold = (coin: string, szi: string, { entryPx, leverage = 10, isolated }: Holding = {}) => {
    const entry = entryPx ?? String(this.price(coin));
    this.setAccount({ position: { coin, szi, entryPx: entry, leverage, isolated } });
  };
  /**
   * Places an order as if from another device, and answers its id; a sale's size is negative. It is
   * a limit order, unless `changes` make something else of it.
   */
  rest = (coin: string, szi: string, px: string, changes: Partial<OrderLeg> = {}): number => {
    const newest = this.orders()[0]?.oid ?? 0;
    const answer = this.order(coin, szi, px, changes);
    const placed = this.orders('open').find(({ oid }) => oid > newest);
    if (!placed) throw new Error(`No order rests: ${JSON.stringify(answer.body)}`);
    return placed.oid;
  };
  /** Takes such an order away again. */
  cancel = (coin: string, oid: number) =>
    this.act({ type: 'cancel', cancels: [{ a: this.assetId(coin), o: oid }] });
  /** Buys, or sells with a negative size, at the market. */
  trade = (coin: string, szi: string) =>
    this.order(coin, szi, this.away(szi.startsWith('-') ? -5 : 5, coin), {
      t: { limit: { tif: 'Ioc' } },
    });

  private assetId = (coin: string) =>
    this.venue.markets().find((market) => market.coin === coin)!.assetId;

  private order(coin: string, szi: string, px: string, changes: Partial<OrderLeg>) {
    const leg: OrderLeg = {
      a: this.assetId(coin),
      b: !szi.startsWith('-'),
      p: px,
      s: szi.replace('-', ''),
      r: false,
      t: { limit: { tif: 'Gtc' } },
      ...changes,
    };
    return this.act({ type: 'order', orders: [leg], grouping: 'na' });
  }

  private act(action: OrderAction | CancelAction) {
    const { key } = this.sandbox.world.logins.person(this.email);
    const { network } = this.sandbox.world.options;
    this.lastNonce = Math.max(this.now, this.lastNonce + 1);
    return this.venue.exchange(signRequest(action, this.lastNonce, key, network), this.now);
  }

  get address() {
    return this.sandbox.world.logins.person(this.email).address;
  }
  /** What this account is worth in USDC: its dexes with their positions, and its coins. */
  worth() {
    const { perp, spot } = this.venue.state(this.address, this.now) as {
      perp: Record<string, { marginSummary: { accountValue: string } }>;
      spot: { coin: string; total: string }[];
    };
    const onDexes = Object.values(perp).map(({ marginSummary }) => marginSummary.accountValue);
    const coins = spot.map(
      ({ coin, total }) => Number(total) * (coin === 'USDC' ? 1 : this.price(SPOT_PAIRS[coin])),
    );
    return [...onDexes.map(Number), ...coins].reduce((sum, part) => sum + part, 0);
  }
  /** Newest first, and without a status also those that have ended. */
  orders = (status?: OrderView['status']) =>
    this.venue.orders(this.address).filter((order) => !status || order.status === status);
  /** The conditional orders of a coin, the highest first. */
  triggers = (coin: string) =>
    this.orders('open')
      .filter((order) => order.coin === coin && order.triggerPx)
      .map(({ oid, triggerPx }) => ({ oid, px: Number(triggerPx) }))
      .sort((one, other) => other.px - one.px);
  /** Every trade of this person in a coin. */
  trades = (coin: string) =>
    this.venue.fillsSince(this.address, 0).filter((fill) => fill.coin === coin);
  /** The markets that this person has starred, as the backend knows them. */
  stars = () => [...this.user.watchlist];
  /** The price alerts that the backend keeps for this person. */
  alerts = () => this.user.alerts.map(({ alert }) => alert);
  /** How long a minute of a TWAP takes. */
  setTwapMinute = (ms: number) => this.venue.setTwapMinuteMs(ms);
  /** The TWAPs that run. */
  twaps = () => (this.venue.state(this.address, this.now) as { twaps: { id: number }[] }).twaps;
  /** The devices that get this person's pushes: registered, and listening. */
  devices = () => [...this.user.devices].filter(this.sandbox.world.pushes.hasListener);
  /** A notification, pushed to those devices; `tapped`: as if the user had tapped the push. */
  notify(
    type: string,
    data: NotificationData = {},
    { tapped = false, title = '', body = '' } = {},
  ) {
    const id = `test-${this.user.notifications.length}`;
    const news = { id, type, title, body, data };
    notify(this.sandbox.world, this.user, news, this.now, { isTapped: tapped });
  }
  /** The types of this person's unread notifications. */
  unread = () => this.user.notifications.filter(({ read }) => !read).map(({ type }) => type);
  /** The trading keys that this person has approved. */
  keys = () => this.venue.agents(this.address, this.now);

  /** What has left this account: by the venue's records, and by the backend's. */
  withdrawals() {
    const users = [...this.sandbox.world.users.all()];
    const user = users.find(({ wallet }) => wallet === this.address);
    const isPayment = ({ delta: { type } }: { delta: { type: string } }) =>
      ['withdraw', 'internalTransfer', 'send'].includes(type);
    return {
      left: this.venue.ledger(this.address).filter(isPayment),
      booked: (user?.withdrawals ?? []).map(({ row }) => row),
    };
  }
  /** They arrive now, without the wait for it. */
  landWithdrawals = () => {
    for (const withdrawal of this.user.withdrawals) withdrawal.landsAt &&= withdrawal.at;
    landWithdrawals(this.sandbox.world, this.user);
  };
  /** USDC that went from spot to perps, or back with a minus, oldest first. */
  transfers = () =>
    this.venue.ledger(this.address).flatMap(({ delta }) => {
      if (delta.type !== 'accountClassTransfer') return [];
      return `${delta.toPerp ? '' : '-'}${Number(delta.usdc)}`;
    });
  /** What lies in Spot, and what is lent. */
  idleUsdc() {
    const { spot, supplied } = this.venue.state(this.address, this.now) as {
      spot: { coin: string; total: string }[];
      supplied: string;
    };
    const usdc = spot.find(({ coin }) => coin === 'USDC');
    return { spot: Number(usdc?.total ?? 0), lent: Number(supplied) };
  }
  /** Moves the date of all answers, and nothing else. */
  shiftDates(byMs: number) {
    this.sandbox.world.clockOffsetMs = byMs;
  }

  /** Breaks the next answer that fits: the venue's, unless told otherwise. */
  fail = (fault: Partial<Fault>) => this.sandbox.world.faults.add({ on: 'venue', ...fault });
  /** Ends a fault that `fail` has begun. */
  end = (fault: number) => this.sandbox.world.faults.end(fault);
  /** What the app has asked for under this path, oldest first. */
  requests = (path: string): LoggedRequest[] =>
    this.sandbox.world.log.since(0).filter((request) => request.path === path);
  /** What the app has posted to the venue, as often as it arrived. */
  posts = (type?: ExchangeAction['type']) =>
    this.requests('/exchange')
      .map(({ body }) => body as ExchangeRequest)
      .filter(({ action }) => !type || action.type === type);

  /** What the backend keeps of this person. */
  get user() {
    const { logins, users } = this.sandbox.world;
    return users.get(logins.person(this.email).subject);
  }
  private get venue() {
    return this.sandbox.world.venue;
  }
  private get now() {
    return this.sandbox.world.now();
  }
}
