export type OrderSide = 'long' | 'short';

/** What a ticket asks to place. Prices are in USDC per coin. */
export type OrderFormIntent =
  LimitIntent | MarketIntent | ConditionalIntent | TwapIntent | ScaledIntent;

/** Those that become one order at once. */
export type OneTapIntent = LimitIntent | MarketIntent | ConditionalIntent;

interface OrderTerms {
  /** 0 for every type that has no limit price of its own, and while a Limit's is missing. */
  limitPx: number;
  /** The order's value. */
  notionalUsdc: number;
  /** The margin that it needs at the ticket's leverage. */
  costUsdc: number;
  /** Only where the ticket fixes the size in coins. Without it the size follows from the value. */
  sizeCoin?: number;
  reduceOnly: boolean;
}

interface Protection {
  /** Trigger prices of the take profit and the stop loss that go with the order. */
  tpPx?: number;
  slPx?: number;
}

export interface LimitIntent extends OrderTerms, Protection {
  type: 'Limit';
  /** Execute now, at this price or better; without it the order only rests. */
  ioc?: true;
  /** The user agreed that an order which would cross the book rests at the book's price instead. */
  aloConsent?: true;
}

export interface MarketIntent extends OrderTerms, Protection {
  type: 'Market';
  /** A fraction: 0.005 is half a percent. Without it a default band applies. */
  slippageFrac?: number;
}

export interface ConditionalIntent extends OrderTerms, Protection {
  type: 'Conditional';
  trigger: ConditionalTrigger;
}

export interface TwapIntent extends OrderTerms {
  type: 'TWAP';
  twapMinutes: number;
  /** The market that the intent was built for. */
  symbol?: string;
}

export interface ScaledIntent extends OrderTerms {
  type: 'Scaled';
  symbol: string;
  scaled: ScaledSpec;
}

export interface ConditionalTrigger {
  /** Decimal texts, as typed. */
  triggerPx: string;
  exec: 'market' | 'limit';
  limitPx?: string;
  /** The mark price that the ticket saw, and when it had arrived (epoch milliseconds). */
  markPx?: number;
  markAt?: number;
}

/** A ladder follows from these alone: the seed makes its random sizes repeat exactly. */
export interface ScaledSpec {
  symbol: string;
  lower: number;
  upper: number;
  sizeCoin: number;
  count: number;
  distribution: 'flat' | 'ascending' | 'descending' | 'random';
  /** Of the random distribution, in percent. */
  variancePct: number;
  seed: number;
}

/** What a reduce-only order can reduce. The size is in coins, above 0. */
export interface ReduciblePosition {
  size: number;
  side: OrderSide;
}

/** "margin": the amount is the initial margin in USDC. */
export type SizingUnit = 'usdc' | 'coin' | 'margin';
