import type { Addr, Dec } from '@contract/notation';
import type {
  AccountMode,
  ExplorerTx,
  Fill,
  LedgerRow,
  OrderHistoryRow,
  OrderStatusWord,
  Tif,
  TwapHistory,
  TwapSliceFill,
  UserFundingRecord,
} from '@contract/venue';
import type { Fixed } from './decimal';

/** Everything that is kept about one address. */
export interface Account {
  address: Addr;
  mode: AccountMode;
  /** USDC by dex, without what isolated positions have set aside. */
  lanes: Map<string, Fixed>;
  spot: Map<number, SpotHolding>;
  positions: Map<string, Position>;
  leverage: Map<string, LeverageSetting>;

  /** Orders that wait or rest, by order id. */
  working: Map<number, Order>;
  /** Also those that ended, as long as they are remembered. */
  orders: Map<number, Order>;
  oidOfCloid: Map<string, number>;
  twaps: Map<number, Twap>;

  fills: Fill[];
  funding: UserFundingRecord[];
  ledger: LedgerEntry[];
  orderHistory: OrderHistoryRow[];
  twapHistory: TwapHistory[];
  sliceFills: TwapSliceFill[];
  transactions: ExplorerTx[];
  payments: Payment[];
  /** By the trade id of the fill that opened a position. */
  openingLeverage: Map<number, number>;
  worth: WorthSample[];

  supply: Supply;
  /** USDC that came from outside, less what left; spot coins at their price then. */
  moneyIn: Fixed;
  /** What it lost beyond its money, and the venue bore. */
  lossesTakenOver: Fixed;
  /** Realised by perpetuals, after fees and funding. */
  perpProfit: Fixed;
  agents: Map<Addr, Agent>;
  /** Tenths of a basis point by builder. */
  builderFees: Map<Addr, number>;
  referrer: string | null;
  /** Grows with whatever happens to it: who looks often sees at once that nothing did. */
  changes: number;

  /** What reads show instead of the truth, while an effect is made to come late. */
  staleSpot: Stale<Map<number, SpotHolding>> | null;
  staleLeverage: Map<string, Stale<LeverageSetting>>;
}

export interface SpotHolding {
  total: Fixed;
  /** What it was bought for, in USDC. */
  cost: Fixed;
}

export interface Position {
  coin: string;
  /** Signed. */
  size: Fixed;
  /** Size × average entry price, with the sign of the size. */
  cost: Fixed;
  /** USDC set aside for an isolated position. */
  margin: Fixed;
  /** Since it was opened; above 0 when the user paid more than they received. */
  fundingPaid: Fixed;
}

export interface LeverageSetting {
  value: number;
  isolated: boolean;
}

export interface Order {
  oid: number;
  cloid: string | null;
  owner: Addr;
  coin: string;
  /** The token bought or sold; null for a perpetual. */
  spotToken: number | null;
  isBuy: boolean;
  px: Fixed;
  size: Fixed;
  left: Fixed;
  filledValue: Fixed;
  closedPnl: Fixed;
  tif: Tif | null;
  reduceOnly: boolean;
  trigger: Trigger | null;
  isPositionTpsl: boolean;
  /** Closes whatever the position is when it fires. */
  followsPosition: boolean;
  /** Take profit and stop loss of one position: when one fills, the others go. */
  siblings: number[];
  /** The entry that this one waits for. */
  parent: number | null;
  children: number[];
  /** Tenths of a basis point for the builder. */
  builderFee: number;
  /** It has already taken all that the book had from this price on. */
  tookFrom: number | null;
  status: OrderStatusWord;
  timestamp: number;
  statusTimestamp: number;
}

export interface Trigger {
  px: Fixed;
  isMarket: boolean;
  kind: 'tp' | 'sl';
  firedAt: number | null;
}

export interface Twap {
  id: number;
  coin: string;
  isBuy: boolean;
  size: Fixed;
  executed: Fixed;
  executedValue: Fixed;
  minutes: number;
  reduceOnly: boolean;
  randomize: boolean;
  startedAt: number;
  slicesDone: number;
  nextSliceAt: number;
}

export interface Supply {
  /** Paid in and not taken out. */
  basis: Fixed;
  /** With interest. */
  value: Fixed;
  accruedAt: number;
  /** By the beginning of each day (UTC), up to `accruedAt`. */
  interest: Map<number, Fixed>;
}

export interface Agent {
  name: string;
  validUntil: number;
}

/** What the account has sent to somebody else, here or on Arbitrum. */
export interface Payment {
  /** As it was signed: it tells one payment from the next. */
  nonce: number;
  network: 'arbitrum' | 'hyperliquid';
  /** In the spelling that was signed. */
  destination: Addr;
  amount: Dec;
  fee: Dec;
  time: number;
  hash: string;
}

export interface LedgerEntry {
  row: LedgerRow;
  visibleFrom: number;
}

/** At one moment, of the whole account and of its perpetuals alone. */
export interface WorthSample {
  time: number;
  value: Fixed;
  pnl: Fixed;
  perpValue: Fixed;
  perpPnl: Fixed;
}

export interface Stale<T> {
  shown: T;
  until: number;
}
