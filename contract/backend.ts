import type { Addr, Dec, Doc, Empty, Hex, Iso, Ms, Sig } from './notation';
import type { OrderAction } from './venue';

/** The app's own REST API. `paths` at the end is what the client and the sandbox are typed by. */

export interface ErrorBody {
  error: {
    code: ErrorCode;
    /** Shown to the user as it stands. */
    message: string;
    retryable: boolean;
  };
}

/** Known codes complete in an editor; a newer backend may send others. */
export type ErrorCode =
  | 'INVALID_INPUT'
  | 'UNAUTHORIZED'
  | 'FORBIDDEN'
  | 'TERMS_NOT_ACCEPTED'
  | 'FEATURE_DISABLED'
  | 'NOT_FOUND'
  | 'CONFLICT'
  /** In the venue's own words. */
  | 'VENUE_REFUSED'
  | 'ACCOUNT_DELETED'
  | 'RATE_LIMITED'
  | 'INTERNAL'
  | 'VENUE_UNAVAILABLE'
  | 'UNAVAILABLE'
  | 'HANDLE_CHANGE_COOLDOWN'
  | 'ACCOUNT_HAS_BALANCE'
  | 'ACCOUNT_HAS_POSITIONS'
  | 'ACCOUNT_HAS_OPEN_ORDERS'
  | 'ACCOUNT_RAILS_PENDING'
  | 'ACCOUNT_HAS_REWARDS'
  | 'AGENT_KEY_REUSED'
  | 'ONRAMP_ORDER_OPEN'
  | 'ONRAMP_ORDER_CLOSED'
  | 'ONRAMP_ADDRESS_STALE'
  | 'DEPOSIT_RAIL_SYNCING'
  | 'PRICE_ALERT_LIMIT'
  | 'PRICE_ALERT_VALUE_DECIMALS'
  | (string & {});

export type PositionSide = 'long' | 'short';

/** One open position. Figures may be `""` when unknown. */
export interface ServerPositionRow {
  /** Never begins with `venue:` or `optimistic-`: those are made by the client. */
  id: string;
  /** `BTC`; on a builder dex `xyz:TSLA`. */
  symbol: string;
  side: PositionSide;
  /** `open` for a live position. */
  status: string;
  /** Positive on both sides. */
  size: Dec;
  entryPrice: Dec;
  markPrice: Dec;
  liquidationPrice: Dec;
  notional: Dec;
  collateral: Dec;
  leverage: Dec;
  unrealizedPnl: Dec;
  realizedPnl: Dec;
  takeProfit?: Dec | null;
  stopLoss?: Dec | null;
  /** Stops are saved but not armed at the venue. */
  stopsNeedConfirmation?: boolean;
  previousTakeProfit?: Dec;
  previousStopLoss?: Dec;
  /** A paper trade of the mock sign-in. */
  isPaper?: boolean;
  copiedFrom?: string;
  inspiredFrom?: string;
}

/** Rows of the portfolio name the venue coin beside the symbol. */
export interface PortfolioPositionRow extends ServerPositionRow {
  coin: string;
}

export interface ServerPortfolio {
  withdrawable: Dec;
  positions: PortfolioPositionRow[];
}

/** One order that the backend has booked. */
export interface ServerOrderRow {
  id: string;
  symbol: string;
  /** The client's own rows say `long` and `short`: a sell is `sell` or `short`. */
  side: 'buy' | 'sell';
  orderType: 'limit' | 'trigger' | 'market';
  /** Working: `submitted`, `resting`, `pending_activation`. Any other is final. */
  state: string;
  /** The same words as `state`. */
  status: string;
  limitPrice?: Dec;
  notional: Dec;
  filledSize: Dec;
  /** `""` before a fill. */
  avgFillPrice: Dec;
  /** Decimal digits; `""` until the venue gave one. */
  venueOrderId: string;
  /** `0x` and 32 hex digits, or `""`. */
  clientOrderId: string;
  createdAt: Iso;
  /** `entry` is a conditional order. */
  triggerKind?: 'entry' | 'tp' | 'sl';
  /** Set once a conditional order fired. */
  triggerFiredAt?: Iso | null;
  triggerIsMarket?: boolean;
  /** `""` or absent: none. */
  failureReason?: string;
  isPaper?: boolean;
}

/** One market of the catalogue. */
export interface ServerMarketRow {
  symbol: string;
  name: string;
  /** Builder dex; absent or `""` on the main dex. */
  dex?: string;
  szDecimals: number;
  maxLeverage?: number;
  price: Dec;
  markPrice?: Dec;
  indexPrice?: Dec;
  high24h?: Dec;
  low24h?: Dec;
  /** Percent: `-1.25`. */
  change24hPct: Dec;
  /** Per hour, as a fraction. May be `""`, as the next two. */
  fundingRate: Dec;
  /** In USD. */
  volume24h: Dec;
  /** In USD. */
  openInterest: Dec;
}

/** What may be signed for. One bad row makes the whole list invalid. */
export interface VenueMarket {
  symbol: string;
  assetId: number;
  szDecimals: number;
  maxLeverage: number;
  dex?: string;
}

export type VenueEnv = 'mainnet' | 'testnet';

export interface VenueMarkets {
  env: VenueEnv;
  assets: VenueMarket[];
}

export interface Me {
  user: { id: string; email?: string };
  profile: {
    /** Absent or empty: none yet. */
    handle?: string;
    nextHandleChangeAt?: Iso | null;
  } | null;
  /** Anything else counts as unknown, and then nothing is signed in the background. */
  walletKind: 'embedded' | 'external' | (string & {});
  regionRestricted: boolean;
  /** Always present: without it every withdrawal is refused. */
  withdrawalHoldUntil: Iso | null;
}

export interface WalletChallenge {
  subject: string;
  nonce: string;
  chainId: number;
}

export interface WalletSession {
  walletAddress: Addr;
  provider: 'privy' | 'mock';
  nonce: string;
  /** Personal-message signature of the link text, `0x` and 130 hex digits. */
  signature: Hex;
}

export interface TermsStatus {
  accepted: boolean;
  acceptedVersion: string;
  currentVersion: string;
}

export interface HandleCheck {
  available: boolean;
  reason?: string;
}

export type NotificationType =
  | 'trade.filled'
  | 'trade.partial'
  | 'trade.canceled'
  | 'trade.sl_triggered'
  | 'trade.tp_triggered'
  | 'trade.twap_done'
  | 'trade.position_closed'
  | 'risk.margin_warning'
  | 'risk.liq_imminent'
  | 'risk.liquidated'
  | 'risk.adl'
  | 'risk.funding_anomaly'
  | 'risk.pnl_target'
  | 'money.deposit_detected'
  | 'money.deposit_credited'
  | 'money.previous_wallet_step'
  | 'money.withdrawal_initiated'
  | 'money.withdrawal_completed'
  | 'money.withdrawal_failed'
  | 'money.reward_paid'
  | 'money.referral_first_reward'
  | 'market.delisting'
  | 'market.sharp_move'
  | 'market.price_alert'
  | 'points.weekly'
  | 'system.outage'
  | 'system.update'
  | 'custom.announcement'
  | (string & {});

type NotificationFact =
  // routing
  | 'type'
  | 'notificationId'
  | 'deeplink'
  | 'withdrawalId'
  | 'symbol'
  | 'coin'
  | 'assetClass'
  | 'pairIndex'
  | 'oid'
  // money
  | 'amount'
  | 'usdc'
  | 'dest'
  | 'awaitingApp'
  | 'belowMin'
  | 'minUsd'
  | 'needUsd'
  // trades
  | 'side'
  | 'dir'
  | 'sz'
  | 'px'
  | 'pnl'
  | 'unfilledSz'
  | 'status'
  | 'minutes'
  /** Why a TWAP has ended, in the venue's words. */
  | 'reason'
  // risk and market
  | 'usagePct'
  | 'total'
  | 'target'
  | 'pctFromLiq'
  | 'liqPx'
  | 'ratePct'
  | 'pct'
  | 'windowMin'
  // price alerts
  | 'pair'
  | 'priceType'
  | 'alertType'
  | 'valueText'
  | 'priceText'
  | 'basePxText'
  | 'note';

/** Texts or finite numbers; a flag is sent as `"1"`. */
export type NotificationData = Partial<Record<NotificationFact, string | number>>;

export interface NotificationRecord {
  id: string;
  type: NotificationType;
  title: string;
  body: string;
  data?: NotificationData;
  read: boolean;
  /** Values compare as texts. */
  createdAt: Iso;
}

/** What the push service hands to a device. */
export interface PushMessage {
  id: string;
  title: string;
  body: string;
  /** With `type` and `notificationId`. */
  data: NotificationData;
  date: Ms;
  /** The user has tapped it. */
  tapped?: true;
}

export type PriceAlertType =
  | 'price_reaches'
  | 'price_rises_above'
  | 'price_drops_to'
  | 'change_over'
  | 'change_under'
  | 'change_24h_over';
export type PriceAlertPriceType = 'last' | 'mark' | 'index';
export type PriceAlertFrequency = 'once' | 'daily' | 'each';
export type PriceAlertStatus = 'active' | 'disabled' | 'triggered' | 'expired';

export interface PriceAlert {
  id: string;
  symbol: string;
  alertType: PriceAlertType;
  priceType: PriceAlertPriceType;
  /** USD, or percent without a sign for the `change_` types. */
  value: Dec;
  frequency: PriceAlertFrequency;
  note?: string;
  status: PriceAlertStatus;
  basePx?: Dec;
  nextEligibleAt?: Iso;
}

export interface NewPriceAlert {
  symbol: string;
  alertType: PriceAlertType;
  priceType: PriceAlertPriceType;
  value: Dec;
  frequency: PriceAlertFrequency;
  note?: string;
  idempotencyKey: string;
}

export interface DepositRecovery {
  /** `sending`, `landed`, `stranded`, or another. */
  state?: string;
  sourceHash?: string;
  venueHash?: string;
  fromAddress?: string;
  signerIsCurrent?: boolean;
  retryConsentRequired?: boolean;
  amountUsdc?: Dec;
  landedAmountUsdc?: Dec;
  unmovedUsdc?: Dec;
  feeUsdc?: Dec;
}

/** USDC seen on Arbitrum. */
export interface DepositArrival {
  txHash: string;
  logIndex?: number;
  detectedAt: Iso;
  amountUsdc: Dec;
  source?: 'card';
  /** `detected`, `credited`, `stuck`, `stranded`; any other is in progress. */
  state: string;
  awaitingSignature: boolean;
  awaitingMin: boolean;
  atPreviousWallet: boolean;
  onrampOrderId?: string;
  recovery?: DepositRecovery;
}

/** USDC received by a transfer at the venue. */
export interface VenueDeposit {
  venueHash: string;
  occurredAt: Iso;
  amountUsdc: Dec;
  sourceAddress: Addr;
  /** `spot`, else the perpetual account. */
  balance: string;
}

export interface DepositRailStatus {
  /** The deposit address is shown only while this is true. */
  caughtUp: boolean;
  minDepositUsd: Dec;
  hlTransfersEnabled: boolean;
  fiatOnramp: {
    enabled: boolean;
    paused?: boolean;
    syncing?: boolean;
    reason?: 'paused' | 'syncing';
  };
}

export interface DepositPermit {
  depositId: string;
  typedData: Doc;
}

export interface Withdrawal {
  withdrawalId: string;
  destAddress: Addr;
  /** At most 6 decimals. */
  amountUsdc: Dec;
  /** Null only in the list, never in the answer to a new withdrawal. */
  feeUsdc: Dec | null;
  /** `submitted`, `arrived`, `stuck`. */
  state: string;
  createdAt: Iso;
  /** Absent: `arbitrum`. */
  network?: 'arbitrum' | 'hyperliquid';
  venueHash?: string;
  arrivalTxHash?: string;
}

export interface NewWithdrawal {
  destAddress: Addr;
  amountUsd: number;
  /** The identity of the withdrawal: a repeat answers the same row. */
  hlActionNonce: Ms;
  network?: 'hyperliquid';
  feeQuotedUsdc?: number;
}

export interface OnrampOrder {
  orderId: string;
  provider: 'privy-moonpay' | 'crossmint';
  /** Where the USDC goes. */
  address: Addr;
  addressIsCurrent?: boolean;
  amount?: Dec;
  amountUnit?: 'usdc';
  amountUsd?: Dec;
  /**
   * Moonpay: `created` (open), `delivered`, `failed`, `refunded`, `abandoned`, `cancelled`.
   * Crossmint: `awaiting-payment`, `pending`, `delivered`, `failed`, `refunded`, `held`.
   */
  status: string;
  providerRef?: string;
  attachedAt?: Iso;
  createdAt: Iso;
  /** `pending`, `completed`, `waitingAuthorization`, `failed`, or another. */
  providerStatus?: string;
  /** `server` or another. */
  providerStatusSource?: string;
  hasPaymentEvidence?: boolean;
  deliveryTxHash?: string;
  clientDeliveryTxHash?: string;
  arrivalTxHash?: string;
  arrivalLogIndex?: number;
  deliveredUsdc?: Dec;
  consentedOrderIds?: string[];
}

export interface NewOnrampOrder {
  amount: Dec;
  amountUnit: 'usdc';
  paymentMethod: 'card' | 'google_pay' | 'apple_pay';
  idempotencyKey: string;
  acknowledgeOpenOrders?: string[];
}

export interface OnrampProviderStatus {
  status: string;
  observedAt: Iso;
  providerTxId?: string;
  deliveryTxHash?: string;
  failureReason?: string;
  providerCreatedAt?: string;
  providerUpdatedAt?: string;
}

/** The open orders that a new purchase has to acknowledge first. */
export interface OnrampOrderOpenBody extends ErrorBody {
  openOrders?: OnrampOrder[];
}

export interface OnrampOrderClosedBody extends ErrorBody {
  order?: OnrampOrder;
}

export interface PositionHistoryRecord {
  id: string;
  /** The venue coin. */
  symbol: string;
  side: PositionSide;
  leverage: Dec | null;
  openedAt: Iso;
  /** `openedAt` is the time of the opening fill. */
  openedAtIsVenueTime: boolean;
  closedAt: Iso;
}

export interface StopLeg {
  triggerPx: Dec;
  isMarket: boolean;
  clientOrderId: string;
}

export interface SignedStops {
  symbol: string;
  stopLoss?: StopLeg;
  takeProfit?: StopLeg;
  confirmBeyondLiq?: true;
  /** Posted to the venue unchanged. */
  action: OrderAction;
  nonce: Ms;
  signature: Sig;
}

export type SignedStopsAnswer =
  | { status: 'armed'; stopLossOrderId?: number; takeProfitOrderId?: number }
  /** The stop lies at or beyond liquidation: nothing was sent. */
  | { status: 'confirm_required'; liquidationPrice: Dec }
  | { status: 'partial'; stopLossError?: string; takeProfitError?: string };

export interface QuoteRequest {
  symbol: string;
  side: PositionSide;
  /** With 2 decimals. */
  collateral: Dec;
  leverage: Dec;
}

export interface ServerQuote {
  entryPrice: Dec;
  size: Dec;
  notional: Dec;
  venueFee: Dec;
  liquidationPrice: Dec;
  vorloFee: { netVorloFee: Dec };
  warnings: string[];
}

export interface PaperOrder extends QuoteRequest {
  stopLoss?: Dec;
  takeProfit?: Dec;
}

/** An order that the venue has acknowledged. */
export interface SignedOrderRecord extends QuoteRequest {
  reduceOnly: boolean;
  reviewedEntryPrice: Dec;
  quoteAgeMs: number;
  tif?: string;
  clientOrderId: string;
  trigger?: { isMarket: boolean; triggerPx: Dec; tpsl: 'tp' | 'sl' };
  action: OrderAction;
  nonce: Ms;
  signature: Sig;
  expiresAfter?: Ms;
  venueOrderId: number;
}

export interface OrderBooking {
  /** `pending`: not yet, ask again. */
  status: string;
  realizedPnl?: Dec;
  /** `closed`: fully closed. */
  positionStatus?: string;
  remainingSize?: Dec;
}

/** A 409 with `status: "filled"`: filled, and no row yet. */
export interface VenueRecordRefusal extends ErrorBody {
  status?: string;
}

export interface SignedSpotOrderRecord {
  pairIndex: number;
  side: 'buy' | 'sell';
  size: Dec;
  price: Dec;
  tif: string;
  clientOrderId: string;
  action: OrderAction;
  nonce: Ms;
  signature: Sig;
  expiresAfter?: Ms;
  venueOrderId: number;
}

export interface BuilderFee {
  /** `approved`; any other value: the user has not approved the fee. */
  status: string;
  /** 1 to 60; used only if it is the build's pinned builder. */
  orderBuilder: { address: Addr; feeTenthsBps: number };
  /** The fee shown. */
  feeSchedule: { feeTenthsBps: number; discountApplied: boolean };
  hlMasterReferralCode?: string;
  spotEnabled: boolean;
  earnEnabled: boolean;
  unifiedNewUsers: boolean;
  unifiedExistingPrompt: boolean;
  /** Absent: not known. */
  takerVolumeEnabled?: boolean;
  /** Id of the published release notes. */
  whatsNewRelease?: string;
}

export interface AgentApproval {
  status: 'none' | 'pending' | 'approved';
  address: Addr | '';
}

export interface PreparedDocument {
  typedData: Doc;
  /** The one inside the document. */
  nonce: Ms;
}

export interface PreparedAgentApproval extends Partial<PreparedDocument> {
  alreadyApproved: boolean;
  /** Given when already approved, else the document. */
  agent?: AgentApproval;
}

export interface PreparedTransfer extends PreparedDocument {
  amount: Dec;
}

export interface SignedTransfer {
  amount: Dec;
  nonce: Ms;
  signature: Sig;
}

export interface MarketDataPoint {
  t: Iso;
  /** In coins, one side. */
  oi?: Dec;
  mark?: Dec;
  index?: Dec;
  /** Per interval. */
  buy?: Dec;
  sell?: Dec;
}

/** Columns of equal length, `t` rising. */
export interface CandleColumns {
  coin: string;
  interval: string;
  t: Ms[];
  o: Dec[];
  h: Dec[];
  l: Dec[];
  c: Dec[];
  v: Dec[];
}

export interface Referral {
  referralCode: string;
  shareUrl: string;
  codeUnlocked: boolean;
  unlockVolumeUsd: Dec;
  lifetimeVolume: Dec;
  /** A fraction: `0.2`. */
  payoutPct: Dec;
  invitedCount: number;
  fundedCount: number;
  activeTraderCount: number;
  /** `pending` can be claimed now, `available` is on its way. */
  rewards: { pending: Dec; available: Dec; paid: Dec; currency?: string } | null;
  payoutsEnabled: boolean;
  /** `queued` and `submitted` are still running. */
  lastClaim?: { status: string; createdAt: Iso } | null;
  /** A handle. */
  referredBy?: string;
}

export interface PointsEntry {
  id: string;
  /** `fill`, `cohort`, `manual`, `invite`, `copy`. */
  sourceKind: string;
  reason?: string;
  amount: Dec;
  createdAt: Iso;
}

export interface ReleaseNotes {
  id: string;
  /** By language; `en` is always there. */
  notes: Record<string, { title: string; items: string[] }>;
}

/** The social reads may send numbers or decimal texts. */
export type Figure = Dec | number;

export interface FeedEvent {
  id: string;
  wallet: Addr;
  kind: 'open' | 'close';
  market: string;
  side: PositionSide;
  leverage: Figure;
  riskPctOfEquity: Figure;
  ts: Iso;
  fillCount?: number;
  driftCostPct?: Figure;
  entryPrice?: Figure;
  pnlPct?: Figure;
  realizedPnlUsd?: Figure;
}

export interface LeaderboardEntry {
  address: Addr;
  rank: number;
  handle: string;
  xHandle?: string;
  /** A fraction. */
  roi: Figure;
  pnl: Figure;
  vlm: Figure;
}

export interface TraderReceipt {
  fillId: string;
  coin: string;
  side: 'buy' | 'sell';
  size: Figure;
  price: Figure;
  fee: Figure;
  closedPnl: Figure;
  occurredAt: Iso;
}

export interface TraderSnapshot {
  handle?: string;
  claimed: boolean;
  xHandle?: string;
  equity?: Figure;
  leaderboard?: { accountValue?: Figure; month?: { pnl: Figure; roi: Figure } };
}

export interface MarketTrader {
  wallet: Addr;
  handle: string;
  claimed: boolean;
  eligible: boolean;
  side: PositionSide;
  size: Figure;
  leverage: Figure;
  entryPrice: Figure;
  notional: Figure;
  asOf: Iso;
}

export interface MarketTraders {
  symbol: string;
  minNotional: Figure;
  traders: MarketTrader[];
  aggregates: {
    longCount: number;
    shortCount: number;
    longNotional: Figure;
    shortNotional: Figure;
  };
}

export interface ServerCopyRow {
  leaderAddress: Addr;
  status: string;
  /** A fraction. */
  drawdownPausePct?: Figure;
  createdAt: Iso;
}

/** Interest on USDC that is lent, the newest day first. */
export interface EarnSummary {
  yesterday: { earnings: Dec } | null;
  history: { day: string; earnings: Dec }[] | null;
}

export interface CopyEarnings {
  currency?: string;
  leaderEscrow?: Figure;
  affiliateEscrow?: Figure;
  referralRewards?: Figure;
  total: Figure;
}

interface ClientEventOrigin {
  route: string;
  platform: string;
  appVersion: string;
  build: string;
  updateId: string;
  at: Ms;
}

export interface ClientErrorEvent extends ClientEventOrigin {
  kind: 'global' | 'promise' | 'render';
  fatal: boolean;
  message: string;
  stack: string;
}

export interface ClientDiagEvent extends ClientEventOrigin {
  kind: 'diag';
  name: string;
  /** JSON text. */
  detail: string;
}

export type ClientEvent = ClientErrorEvent | ClientDiagEvent;

export interface ClientMetric {
  kind: string;
  ms: number;
  net: 'wifi' | 'cell' | 'unknown';
  at: Ms;
  read?: string;
}

interface Json<Body> {
  content: { 'application/json': Body };
}

interface Sent {
  path?: object;
  query?: object;
  body?: unknown;
}

/** One call in the form that the typed client reads. */
export type Call<Answer, Request extends Sent = object, Refusal = ErrorBody> = {
  parameters: Pick<Request, Extract<keyof Request, 'path' | 'query'>>;
  responses: { 200: Json<Answer>; default: Json<Refusal> };
} & (Request extends { body: infer Body }
  ? { requestBody: Json<Body> }
  : { requestBody?: undefined });

type BySymbol = { path: { symbol: string } };
type ById = { path: { id: string } };
type ByWallet = { path: { wallet: string } };
type ByOnrampOrder = { path: { orderId: string } };

export interface paths {
  '/health': { get: Call<Empty> };

  '/v1/auth/wallet-challenge': { post: Call<WalletChallenge> };
  '/v1/auth/session': { post: Call<Empty, { body: WalletSession }> };
  '/v1/auth/wallet-link-external': { post: Call<Me, { body: { walletAddress: Addr } }> };
  '/v1/me': { get: Call<Me> };
  '/v1/me/handle/check': { post: Call<HandleCheck, { body: { handle: string } }> };
  '/v1/me/handle/claim': { post: Call<Empty, { body: { handle: string } }> };
  '/v1/me/passkey-removed': {
    post: Call<{ withdrawalHoldUntil: Iso }, { body: { credentialId: string } }>;
  };
  '/v1/account': { delete: Call<Empty> };
  '/v1/legal/terms': { get: Call<TermsStatus> };
  '/v1/legal/terms/accept': { post: Call<TermsStatus, { body: { version: string } }> };
  '/v1/claim/{wallet}': { get: Call<{ xHandle?: string }, ByWallet> };

  '/v1/markets': { get: Call<ServerMarketRow[]> };
  '/v1/markets/{symbol}': { get: Call<ServerMarketRow, BySymbol> };
  '/v1/markets/{symbol}/data': {
    get: Call<
      { points: MarketDataPoint[]; recordedSince?: Iso },
      BySymbol & { query: { metric: 'oi' | 'taker' | 'basis'; interval: string; limit: number } }
    >;
  };
  '/v1/hyperliquid/markets': { get: Call<VenueMarkets> };
  '/v1/candles': {
    get: Call<
      CandleColumns,
      { query: { coin: string; interval: string; count: number; end?: Ms } }
    >;
  };

  '/v1/portfolio': { get: Call<ServerPortfolio> };
  '/v1/positions': { get: Call<ServerPositionRow[]> };
  '/v1/positions/history': {
    get: Call<{ positions: PositionHistoryRecord[] }, { query?: { limit?: number } }>;
  };
  '/v1/positions/converge': { post: Call<Empty> };
  /** Paper positions. `fraction` is above 0 and up to 1; without it all is closed. */
  '/v1/positions/{id}/close': { post: Call<Empty, ById & { body: { fraction?: Dec } }> };
  '/v1/positions/{id}/stops-signed': {
    post: Call<SignedStopsAnswer, ById & { body: SignedStops }, ErrorBody | SignedStopsAnswer>;
  };
  '/v1/positions/{id}/stops-ack': { post: Call<Empty, ById> };
  '/v1/orders': { get: Call<ServerOrderRow[]> };
  '/v1/orders/quote': { post: Call<ServerQuote, { body: QuoteRequest }> };
  '/v1/orders/submit': { post: Call<{ order: ServerOrderRow }, { body: PaperOrder }> };
  '/v1/orders/record-signed': { post: Call<OrderBooking, { body: SignedOrderRecord }> };
  '/v1/orders/record-venue': {
    post: Call<
      Empty,
      { body: { symbol: string; venueOrderId: number; clientOrderId: string } },
      VenueRecordRefusal
    >;
  };
  '/v1/orders/record-cancel': {
    post: Call<Empty, { body: { symbol: string; venueOrderId: number } }>;
  };
  '/v1/spot/orders/record-signed': {
    post: Call<{ status: string }, { body: SignedSpotOrderRecord }>;
  };
  '/v1/spot/orders/record-venue': {
    post: Call<
      { status: string },
      { body: { pairIndex: number; venueOrderId: number; clientOrderId: string } }
    >;
  };

  '/v1/hyperliquid/builder-fee': { get: Call<BuilderFee> };
  '/v1/hyperliquid/agent': { get: Call<AgentApproval, { query?: { address?: Addr } }> };
  '/v1/hyperliquid/approve-agent/prepare': {
    post: Call<PreparedAgentApproval, { body: { agentAddress: Addr } }>;
  };
  '/v1/hyperliquid/approve-agent/submit': {
    post: Call<AgentApproval, { body: { agentAddress: Addr; nonce: Ms; signature: Sig } }>;
  };
  '/v1/hyperliquid/approve-builder-fee/prepare': { post: Call<PreparedDocument> };
  '/v1/hyperliquid/approve-builder-fee/submit': {
    post: Call<Empty, { body: { nonce: Ms; signature: Sig } }>;
  };
  /** The app posts this signed action itself. */
  '/v1/hyperliquid/dex-transfer/prepare': {
    post: Call<
      PreparedTransfer,
      { body: { dex: string; amount: Dec; direction: 'to_dex' | 'from_dex' } }
    >;
  };
  '/v1/hyperliquid/transfer-to-perp/prepare': {
    post: Call<PreparedTransfer, { body: { amount: Dec } }>;
  };
  '/v1/hyperliquid/transfer-to-spot/prepare': {
    post: Call<PreparedTransfer, { body: { amount: Dec } }>;
  };
  '/v1/hyperliquid/transfer-to-perp/submit': {
    post: Call<{ amount?: Dec }, { body: SignedTransfer }>;
  };
  '/v1/hyperliquid/transfer-to-spot/submit': {
    post: Call<{ amount?: Dec }, { body: SignedTransfer }>;
  };

  '/v1/deposit/rail-status': { get: Call<DepositRailStatus> };
  '/v1/deposit/arrivals': { get: Call<{ arrivals: DepositArrival[] }> };
  '/v1/deposit/venue-arrivals': { get: Call<{ deposits: VenueDeposit[] }> };
  /** The permit that waits for this device, if there is one. */
  '/v1/deposit/pending': { get: Call<Partial<DepositPermit>> };
  '/v1/deposit/prepare': {
    post: Call<DepositPermit, { body: { amountUsd: number; onrampOrderId?: string } }>;
  };
  '/v1/deposit/submit': { post: Call<Empty, { body: { depositId: string; signature: Sig } }> };
  /** `credited`, `failed`; any other is in progress. */
  '/v1/deposit/{depositId}': {
    get: Call<{ status: string }, { path: { depositId: string } }>;
  };
  '/v1/withdrawals': {
    get: Call<{ withdrawals: Withdrawal[] }>;
    post: Call<Withdrawal, { body: NewWithdrawal }>;
  };
  '/v1/withdrawals/dest-known': {
    get: Call<{ known: boolean }, { query: { address: Addr; network: string } }>;
  };

  '/v1/onramp/orders': {
    get: Call<{ orders: OnrampOrder[] }>;
    post: Call<OnrampOrder, { body: NewOnrampOrder }, OnrampOrderOpenBody>;
  };
  '/v1/onramp/order/{orderId}': { get: Call<OnrampOrder, ByOnrampOrder> };
  '/v1/onramp/order/{orderId}/attach': {
    post: Call<
      OnrampOrder,
      ByOnrampOrder & { body: { provider: 'privy-moonpay'; providerRef: string; address: Addr } }
    >;
  };
  '/v1/onramp/order/{orderId}/cancel': { post: Call<OnrampOrder, ByOnrampOrder> };
  '/v1/onramp/order/{orderId}/provider-status': {
    post: Call<OnrampOrder, ByOnrampOrder & { body: OnrampProviderStatus }, OnrampOrderClosedBody>;
  };
  /** The two top-level fields name the open Crossmint order. */
  '/v1/onramp/pending': {
    get: Call<{ orders: OnrampOrder[]; orderId?: string; amountUsd?: Dec }>;
  };
  /** The two client values are never stored or logged. */
  '/v1/onramp/session': {
    post: Call<
      { orderId: string; clientSecret: string; clientApiKey: string; returnUrl?: string },
      { body: { amountUsd: number } }
    >;
  };

  /** Order and `day` are shown as sent. */
  '/v1/me/earn/summary': {
    get: Call<EarnSummary>;
  };
  '/v1/referrals/me': { get: Call<Referral> };
  '/v1/referrals/apply': { post: Call<Empty, { body: { code: string } }> };
  '/v1/referrals/claim': { post: Call<Empty> };
  '/v1/points/me': { get: Call<{ total: Dec }> };
  '/v1/points/history': { get: Call<{ entries: PointsEntry[] }> };

  '/v1/notifications': { get: Call<NotificationRecord[]> };
  '/v1/notifications/{id}/read': { post: Call<Empty, ById> };
  '/v1/notifications/read-all': { post: Call<Empty> };
  '/v1/notifications/device': {
    post: Call<Empty, { body: { token: string; platform: 'android'; locale?: string } }>;
    /** With the token of the session that ends. */
    delete: Call<Empty, { body: { token: string } }>;
  };
  '/v1/whats-new': { get: Call<{ published?: string; releases?: ReleaseNotes[] }> };

  '/v1/alerts/price': {
    get: Call<{ alerts: PriceAlert[] }, { query?: { symbol?: string } }>;
    post: Call<PriceAlert, { body: NewPriceAlert }>;
  };
  '/v1/alerts/price/{alertId}': {
    patch: Call<PriceAlert, { path: { alertId: string }; body: { enabled: boolean } }>;
    delete: Call<Empty, { path: { alertId: string } }>;
  };
  /** Market symbols and `spot:<pair index>`. */
  '/v1/me/watchlist': { get: Call<{ symbols: string[] }> };
  '/v1/me/watchlist/{symbol}': { put: Call<Empty, BySymbol>; delete: Call<Empty, BySymbol> };

  '/v1/feed': { get: Call<{ events: FeedEvent[] }> };
  '/v1/leaderboard': {
    get: Call<
      { entries: LeaderboardEntry[]; attribution?: string },
      {
        query: {
          window: 'day' | 'week' | 'month' | 'allTime';
          sort: 'roi' | 'pnl' | 'vlm';
          limit: number;
        };
      }
    >;
  };
  '/v1/track/{wallet}/receipts': {
    get: Call<{ fills: TraderReceipt[] }, ByWallet & { query: { windowDays: number } }>;
  };
  '/v1/traders/{wallet}/snapshot': { get: Call<TraderSnapshot, ByWallet> };
  '/v1/markets/{symbol}/traders': { get: Call<MarketTraders, BySymbol> };
  '/v1/follows': { get: Call<{ wallets: Addr[] }> };
  '/v1/follows/{wallet}': { put: Call<Empty, ByWallet>; delete: Call<Empty, ByWallet> };
  '/v1/me/copies': { get: Call<{ relationships: ServerCopyRow[] }> };
  '/v1/me/earnings': { get: Call<CopyEarnings> };

  /** One event a call. */
  '/v1/client/errors': { post: Call<Empty, { body: { events: ClientEvent[] } }> };
  /** Up to 20 a call. */
  '/v1/metrics/client': { post: Call<Empty, { body: { events: ClientMetric[] } }> };

  // Bound in the client and called by no screen: the answers are handed through unread.
  '/v1/auth/register': { post: Call<unknown, { body: { handle?: string } }> };
  '/v1/wallet': { get: Call<unknown> };
  '/v1/wallet/create': { post: Call<unknown> };
  '/v1/hyperliquid/account': { get: Call<unknown> };
  '/v1/hyperliquid/connect': { post: Call<unknown, { body: { address: Addr } }> };
  '/v1/hyperliquid/approvals': { get: Call<unknown> };
  '/v1/hyperliquid/approvals/{id}/revoke': { post: Call<unknown, ById> };
  '/v1/hyperliquid/agent/deactivate': { post: Call<unknown> };
  '/v1/hyperliquid/builder-fee/simulate': { post: Call<unknown, { body: { maxBps: number } }> };
  '/v1/claim/challenge': { post: Call<unknown, { body: { wallet: Addr } }> };
  '/v1/claim/submit': { post: Call<unknown, { body: { wallet: Addr } & Record<string, unknown> }> };
  '/v1/track/{wallet}': { get: Call<unknown, ByWallet> };
}

/** What a call answers when it succeeds: `AnswerTo<paths['/v1/me']['get']>`. */
export type AnswerTo<Operation> = Operation extends { responses: { 200: Json<infer Answer> } }
  ? Answer
  : never;

/** What a call sends, or undefined. */
export type BodyOf<Operation> = Operation extends { requestBody: Json<infer Body> }
  ? Body
  : undefined;

/** What stands in the braces of its path. */
export type PathOf<Operation> = Operation extends { parameters: { path: infer Path } }
  ? Path
  : object;
