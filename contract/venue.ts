import type { Addr, Dec, Doc, Hex, Ms, Sec, Sig } from './notation';

/** What the app speaks with the venue: reads, streams, signed actions and their documents. */

export type Side = 'B' | 'A';
export type MarginMode = 'cross' | 'isolated';
export type Tif = 'Gtc' | 'Ioc' | 'Alo';
export type CandleInterval =
  | '1m'
  | '3m'
  | '5m'
  | '15m'
  | '30m'
  | '1h'
  | '2h'
  | '4h'
  | '8h'
  | '12h'
  | '1d'
  | '3d'
  | '1w'
  | '1M';

export interface BookLevel {
  px: Dec;
  sz: Dec;
}

/** Bids, then asks, best first. */
export type BookSides = [bids: BookLevel[], asks: BookLevel[]];

export interface Leverage {
  type: MarginMode;
  value: number;
}

export interface VenuePosition {
  coin: string;
  /** Signed. */
  szi: Dec;
  entryPx: Dec;
  positionValue: Dec;
  unrealizedPnl: Dec;
  marginUsed: Dec;
  liquidationPx: Dec | null;
  leverage: Leverage;
  cumFunding: { sinceOpen: Dec };
}

export interface Clearinghouse {
  marginSummary: { accountValue: Dec; totalRawUsd: Dec };
  crossMarginSummary: { accountValue: Dec; totalMarginUsed: Dec; totalNtlPos: Dec };
  crossMaintenanceMarginUsed: Dec;
  withdrawable: Dec;
  assetPositions: { position: VenuePosition }[];
}

export interface SpotBalance {
  coin: string;
  token: number;
  total: Dec;
  hold: Dec;
  entryNtl: Dec;
}

export type AccountMode = 'default' | 'disabled' | 'unifiedAccount' | 'portfolioMargin';

export type VenueOrderType =
  'Limit' | 'Market' | 'Stop Market' | 'Stop Limit' | 'Take Profit Market' | 'Take Profit Limit';

export interface HistoricalOrder {
  oid: number;
  coin: string;
  side: Side;
  limitPx: Dec;
  /** What is left. */
  sz: Dec;
  origSz: Dec;
  /** `0.0` for a plain order. */
  triggerPx: Dec;
  timestamp: Ms;
  orderType: VenueOrderType;
  /** `N/A`, `Price above 70000`, `Price below …`, `Triggered`. */
  triggerCondition: string;
  reduceOnly: boolean;
  isTrigger: boolean;
  isPositionTpsl: boolean;
  tif: Tif | null;
  cloid: Hex | null;
}

export interface OpenOrder extends HistoricalOrder {
  /** The take profit and stop loss that wait for this order. */
  children: OpenOrder[];
}

export interface BasicOpenOrder {
  oid: number;
  coin: string;
  side: Side;
  limitPx: Dec;
  sz: Dec;
  origSz: Dec;
  timestamp: Ms;
}

/** Those that are known: the venue adds words. */
export type OrderStatusWord =
  | 'open'
  | 'filled'
  | 'triggered'
  | 'canceled'
  | 'rejected'
  | 'marginCanceled'
  | 'vaultWithdrawalCanceled'
  | 'openInterestCapCanceled'
  | 'selfTradeCanceled'
  | 'reduceOnlyCanceled'
  | 'siblingFilledCanceled'
  | 'delistedCanceled'
  | 'liquidatedCanceled'
  | 'scheduledCancel'
  | 'tickRejected'
  | 'minTradeNtlRejected'
  | 'perpMarginRejected'
  | 'reduceOnlyRejected'
  | 'badAloPxRejected'
  | 'iocCancelRejected'
  | 'badTriggerPxRejected'
  | 'marketOrderNoLiquidityRejected'
  | 'positionIncreaseAtOpenInterestCapRejected'
  | 'positionFlipAtOpenInterestCapRejected'
  | 'tooAggressiveAtOpenInterestCapRejected'
  | 'openInterestIncreaseRejected'
  | 'insufficientSpotBalanceRejected'
  | 'oracleRejected'
  | 'perpMaxPositionRejected';

export type OrderStatusAnswer =
  { status: 'unknownOid' } | { status: 'order'; order: { status: string; order: HistoricalOrder } };

export interface OrderHistoryRow {
  order: HistoricalOrder;
  status: string;
  statusTimestamp: Ms;
}

export interface Fill {
  coin: string;
  side: Side;
  px: Dec;
  sz: Dec;
  time: Ms;
  /** Signed position before the fill; spot: the balance. */
  startPosition: Dec;
  /**
   * `Open Long`, `Close Long`, `Open Short`, `Close Short`, `Long > Short`, `Short > Long`, `Buy`,
   * `Sell`, `Settlement`, `Spot Dust Conversion`; a liquidation begins with `Liquidated`.
   */
  dir: string;
  closedPnl: Dec;
  /** Includes `builderFee`; negative is a rebate. */
  fee: Dec;
  /** Absent, never null. */
  builderFee?: Dec;
  feeToken: string;
  oid: number;
  tid: number;
  /** Taker. */
  crossed: boolean;
  hash: string;
  liquidation?: { liquidatedUser?: Addr };
}

export interface Candle {
  t: Ms;
  o: Dec;
  h: Dec;
  l: Dec;
  c: Dec;
  v: Dec;
}

export interface Trade {
  side: Side;
  px: Dec;
  sz: Dec;
  time: Ms;
  tid: number;
}

export interface FundingRow {
  time: Ms;
  fundingRate: Dec;
  premium: Dec;
}

export interface UserFundingRecord {
  time: Ms;
  /** All coins of an hour share `time` and `hash`. */
  hash: string;
  delta: { type: 'funding'; coin: string; usdc: Dec; szi: Dec; fundingRate: Dec };
}

export interface TwapState {
  coin: string;
  side: Side;
  sz: Dec;
  executedSz: Dec;
  executedNtl: Dec;
  minutes: number;
  reduceOnly: boolean;
  randomize: boolean;
  timestamp: Ms;
}

export interface TwapHistory {
  /** In seconds, as nothing else at the venue. */
  time: Sec;
  twapId?: number;
  state: TwapState;
  status: { status: 'activated' | 'finished' | 'terminated' | 'error'; description?: string };
}

export interface TwapSliceFill {
  twapId: number;
  /** `hash` may be the number 0. */
  fill: Omit<Fill, 'hash'> & { hash: string | 0 };
}

export interface SpotToken {
  name: string;
  index: number;
  szDecimals: number;
  tokenId: string;
  fullName: string | null;
}

export interface SpotPair {
  name: string;
  index: number;
  tokens: [base: number, quote: number];
}

/** Exactly one token is `USDC`, with index 0. */
export interface SpotMeta {
  tokens: SpotToken[];
  universe: SpotPair[];
}

export interface SpotAssetCtx {
  coin: string;
  markPx: Dec;
  midPx: Dec | null;
  prevDayPx: Dec;
  dayNtlVlm: Dec;
  circulatingSupply: Dec;
}

/** Fractions; the two `Add` rates may be negative. */
export interface UserFees {
  userCrossRate: Dec;
  userAddRate: Dec;
  userSpotCrossRate: Dec;
  userSpotAddRate: Dec;
  activeReferralDiscount: Dec;
}

export interface ReserveState {
  supplyYearlyRate: Dec;
  borrowYearlyRate: Dec;
  utilization: Dec;
  totalSupplied: Dec;
  totalBorrowed: Dec;
}

export interface BorrowLendUserState {
  tokenToState: [
    token: number,
    { supply: { basis: Dec; value: Dec }; borrow: { basis: Dec; value: Dec } },
  ][];
  health: string;
}

export type PortfolioWindow =
  'day' | 'week' | 'month' | 'allTime' | 'perpDay' | 'perpWeek' | 'perpMonth' | 'perpAllTime';

export type PortfolioAnswer = [
  PortfolioWindow,
  { accountValueHistory: [Ms, Dec][]; pnlHistory: [Ms, Dec][] },
][];

export interface ExtraAgent {
  address: Addr;
  name: string;
  validUntil: Ms;
}

export interface PreTransferCheck {
  fee: Dec;
  isSanctioned: boolean;
  userExists: boolean;
  userHasSentTx: boolean;
}

/**
 * What changed a balance other than trading and funding. The venue adds types. `nonce` is the signed
 * nonce of the action.
 */
export type LedgerDelta =
  | { type: 'deposit'; usdc: Dec }
  /** `usdc` + `fee` is the signed amount. */
  | { type: 'withdraw'; usdc: Dec; nonce: Ms; fee: Dec }
  | { type: 'accountClassTransfer'; usdc: Dec; toPerp: boolean }
  /** `usdc` is the signed amount, `fee` comes on top. */
  | {
      type: 'internalTransfer';
      usdc: Dec;
      user: Addr;
      destination: Addr;
      fee: Dec;
      nonce?: Ms;
    }
  /** Dex `""` is the main perpetual account, `"spot"` the spot wallet. */
  | {
      type: 'send';
      user: Addr;
      destination: Addr;
      sourceDex: string;
      destinationDex: string;
      token: string;
      amount: Dec;
      fee?: Dec;
      feeToken?: string;
      nonce?: Ms;
    }
  | {
      type: 'borrowLend';
      token: 'USDC';
      operation: 'supply' | 'withdraw';
      amount: Dec;
      interestAmount?: Dec;
    }
  /** Stands beside the first `send` to a new account, with its `time` and `hash`. */
  | { type: 'accountActivationGas'; token: string; amount: Dec }
  | {
      type: 'spotTransfer';
      token: string;
      amount: Dec;
      usdcValue: Dec;
      user: Addr;
      destination: Addr;
      fee: Dec;
    }
  | { type: 'subAccountTransfer'; usdc: Dec; user: Addr; destination: Addr }
  | { type: 'spotGenesis'; token: string; amount: Dec }
  | { type: 'vaultCreate' | 'vaultDeposit' | 'vaultDistribution'; vault: Addr; usdc: Dec }
  | {
      type: 'vaultWithdraw';
      vault: Addr;
      user: Addr;
      requestedUsd: Dec;
      commission: Dec;
      closingCost: Dec;
      basis: Dec;
      netWithdrawnUsd?: Dec;
    }
  | { type: 'vaultLeaderCommission'; user: Addr; usdc: Dec }
  | {
      type: 'liquidation';
      accountValue: Dec;
      leverageType: string;
      liquidatedPositions: { coin: string; szi: Dec }[];
    }
  | { type: 'rewardsClaim'; amount: Dec }
  | { type: 'cStakingTransfer'; token: string; amount: Dec; isDeposit: boolean }
  | { type: 'perpDexClassTransfer'; token: string; amount: Dec; dex: string; toPerp: boolean }
  | { type: 'deployGasAuction'; token: string; amount: Dec }
  | { type: 'borrowLendBackstopLiquidation'; token: string; amount: Dec }
  | { type: 'activateDexAbstraction'; dex: string; token: string; amount: Dec };

export interface LedgerRow {
  time: Ms;
  /** Time and hash may repeat: every row counts. */
  hash: string;
  delta: LedgerDelta;
}

/** Every read of `/info`: what stands beside `type` in the request, and the answer. */
export interface InfoCalls {
  allMids: { ask: { dex?: string }; answer: Record<string, Dec> };
  l2Book: {
    ask: { coin: string; nSigFigs?: 2 | 3 | 4 | 5 };
    answer: { time: Ms; levels: BookSides };
  };
  candleSnapshot: {
    ask: { req: { coin: string; interval: CandleInterval; startTime: Ms; endTime: Ms } };
    answer: Candle[];
  };
  recentTrades: { ask: { coin: string }; answer: Trade[] };
  fundingHistory: {
    ask: { coin: string; startTime: Ms; endTime: Ms };
    answer: FundingRow[];
  };
  clearinghouseState: { ask: { user: Addr; dex?: string }; answer: Clearinghouse };
  spotClearinghouseState: { ask: { user: Addr }; answer: { balances: SpotBalance[] } };
  activeAssetData: { ask: { user: Addr; coin: string }; answer: { leverage: Leverage } };
  userAbstraction: { ask: { user: Addr }; answer: AccountMode };
  portfolio: { ask: { user: Addr }; answer: PortfolioAnswer };
  frontendOpenOrders: { ask: { user: Addr; dex?: string }; answer: OpenOrder[] };
  openOrders: { ask: { user: Addr; dex?: string }; answer: BasicOpenOrder[] };
  /** `oid` is the client order id. */
  orderStatus: { ask: { user: Addr; oid: Hex }; answer: OrderStatusAnswer };
  historicalOrders: { ask: { user: Addr }; answer: OrderHistoryRow[] };
  userFills: { ask: { user: Addr }; answer: Fill[] };
  userFillsByTime: { ask: { user: Addr; startTime: Ms }; answer: Fill[] };
  userFunding: { ask: { user: Addr; startTime: Ms }; answer: UserFundingRecord[] };
  userNonFundingLedgerUpdates: { ask: { user: Addr; startTime: Ms }; answer: LedgerRow[] };
  twapHistory: { ask: { user: Addr }; answer: TwapHistory[] };
  userTwapSliceFills: { ask: { user: Addr }; answer: TwapSliceFill[] };
  spotMeta: { ask: object; answer: SpotMeta };
  spotMetaAndAssetCtxs: { ask: object; answer: [SpotMeta, SpotAssetCtx[]] };
  userFees: { ask: { user: Addr }; answer: UserFees };
  allBorrowLendReserveStates: { ask: object; answer: [token: number, ReserveState][] };
  borrowLendUserState: { ask: { user: Addr }; answer: BorrowLendUserState };
  userRole: {
    ask: { user: Addr };
    answer: { role: 'missing' | 'user' | 'agent' | 'vault' | 'subAccount' };
  };
  extraAgents: { ask: { user: Addr }; answer: ExtraAgent[] };
  /** `user` receives, `source` sends. */
  preTransferCheck: { ask: { user: Addr; source: Addr }; answer: PreTransferCheck };
}

export type InfoType = keyof InfoCalls;
export type InfoRequest<T extends InfoType = InfoType> = {
  [K in T]: { type: K } & InfoCalls[K]['ask'];
}[T];
export type InfoAnswer<T extends InfoType = InfoType> = InfoCalls[T]['answer'];

/** `openInterest` is in coins; spot has no oracle, funding and open interest. */
export interface AssetCtx {
  markPx: Dec;
  midPx: Dec | null;
  oraclePx?: Dec;
  prevDayPx: Dec;
  funding?: Dec;
  dayNtlVlm: Dec;
  dayBaseVlm: Dec;
  openInterest?: Dec;
  circulatingSupply?: Dec;
}

export interface OrderUpdate {
  order: BasicOpenOrder & { cloid?: Hex };
  status: string;
  statusTimestamp: Ms;
}

export interface BookDiffLevel {
  p: Dec;
  s: Dec;
}

export interface BookDiff {
  c: string;
  t: Ms;
  /** Set or inserted by price, after the removals. */
  l: [bids: BookDiffLevel[], asks: BookDiffLevel[]];
  /** Positions to remove, counted before the diff. */
  r: [bids: number[], asks: number[]];
}

/** A whole book first, then diffs: plain, or as base64 of the raw DEFLATE of their JSON. */
export type FullBookData =
  { s: { coin: string; time: Ms; levels: BookSides } } | { u: BookDiff } | { c: string };

/** Every stream: what stands beside `type` in the subscription, its channel and its data. */
export interface Streams {
  allMids: { ask: { dex?: string }; channel: 'allMids'; data: { mids: Record<string, Dec> } };
  activeAssetCtx: {
    ask: { coin: string };
    channel: 'activeAssetCtx' | 'activeSpotAssetCtx';
    data: { coin: string; ctx: AssetCtx };
  };
  bbo: {
    ask: { coin: string };
    channel: 'bbo';
    data: { coin: string; time: Ms; bbo: [bid: BookLevel | null, ask: BookLevel | null] };
  };
  l2Book: {
    ask: { coin: string };
    channel: 'l2Book';
    data: { coin: string; time: Ms; levels: BookSides };
  };
  /** `c` is the coin, `s` the significant figures. */
  l2: { ask: { c: string; s?: 2 | 3 | 4 | 5 }; channel: 'l2'; data: FullBookData };
  trades: { ask: { coin: string }; channel: 'trades'; data: (Trade & { coin: string })[] };
  candle: {
    ask: { coin: string; interval: CandleInterval };
    channel: 'candle';
    data: Candle & { s: string; i: CandleInterval };
  };
  orderUpdates: { ask: { user: Addr }; channel: 'orderUpdates'; data: OrderUpdate[] };
  userFills: {
    ask: { user: Addr };
    channel: 'userFills';
    data: { user: Addr; isSnapshot?: boolean; fills: Fill[] };
  };
  spotState: {
    ask: { user: Addr };
    channel: 'spotState';
    data: { user: Addr; balances: SpotBalance[] };
  };
  twapStates: {
    ask: { user: Addr; dex: string };
    channel: 'twapStates';
    data: { user: Addr; dex: string; states: [twapId: number, TwapState][] };
  };
  userTwapHistory: {
    ask: { user: Addr };
    channel: 'userTwapHistory';
    data: { user: Addr; isSnapshot?: boolean; history: TwapHistory[] };
  };
  userTwapSliceFills: {
    ask: { user: Addr };
    channel: 'userTwapSliceFills';
    data: { user: Addr; isSnapshot?: boolean; twapSliceFills: TwapSliceFill[] };
  };
}

export type StreamType = keyof Streams;
export type Subscription<T extends StreamType = StreamType> = {
  [K in T]: { type: K } & Streams[K]['ask'];
}[T];
export type ClientFrame =
  { method: 'subscribe' | 'unsubscribe'; subscription: Subscription } | { method: 'ping' };
export type DataFrame<T extends StreamType = StreamType> = {
  [K in T]: { channel: Streams[K]['channel']; data: Streams[K]['data'] };
}[T];
export type ServerFrame = DataFrame | { channel: 'pong' } | { channel: 'error'; data: string };

/** Keys of actions stand in the order in which they are hashed. Absent keys are left out. */
export interface OrderLeg {
  /** Asset id. */
  a: number;
  /** Buy. */
  b: boolean;
  /** Price. */
  p: Dec;
  /** Size; `0` follows the whole position. */
  s: Dec;
  /** Reduce-only. */
  r: boolean;
  t:
    { limit: { tif: Tif } } | { trigger: { isMarket: boolean; triggerPx: Dec; tpsl: 'tp' | 'sl' } };
  /** Client order id. */
  c?: Hex;
}

export interface OrderAction {
  type: 'order';
  orders: OrderLeg[];
  /** `normalTpsl`: the first leg is the entry. `positionTpsl`: legs that close a position. */
  grouping: 'na' | 'normalTpsl' | 'positionTpsl';
  /** Address, and fee in tenths of a basis point. */
  builder?: { b: Addr; f: number };
}

export interface CancelAction {
  type: 'cancel';
  cancels: { a: number; o: number }[];
}

export interface TwapOrderAction {
  type: 'twapOrder';
  /** Asset, buy, size, reduce-only, minutes, randomize. */
  twap: { a: number; b: boolean; s: Dec; r: boolean; m: number; t: boolean };
}

export interface TwapCancelAction {
  type: 'twapCancel';
  a: number;
  t: number;
}

export interface UpdateLeverageAction {
  type: 'updateLeverage';
  asset: number;
  isCross: boolean;
  leverage: number;
}

export interface UpdateIsolatedMarginAction {
  type: 'updateIsolatedMargin';
  asset: number;
  isBuy: true;
  /** Millionths of a USDC; negative removes. */
  ntli: number;
}

export interface BorrowLendAction {
  type: 'borrowLend';
  operation: 'supply' | 'withdraw';
  token: 0;
  /** Null withdraws all. */
  amount: Dec | null;
}

export interface SetReferrerAction {
  type: 'setReferrer';
  code: string;
}

export interface AgentSetAbstractionAction {
  type: 'agentSetAbstraction';
  abstraction: 'u';
}

export type HyperliquidChain = 'Mainnet' | 'Testnet';

interface WalletActionHead {
  hyperliquidChain: HyperliquidChain;
  signatureChainId: '0xa4b1' | '0x66eee';
}

export interface UserSetAbstractionAction extends WalletActionHead {
  type: 'userSetAbstraction';
  user: Addr;
  abstraction: 'unifiedAccount';
  nonce: Ms;
}

export interface SendAssetAction extends WalletActionHead {
  type: 'sendAsset';
  destination: Addr;
  sourceDex: string;
  destinationDex: string;
  token: string;
  amount: Dec;
  fromSubAccount: '';
  nonce: Ms;
}

export interface UsdClassTransferAction extends WalletActionHead {
  type: 'usdClassTransfer';
  amount: Dec;
  toPerp: boolean;
  nonce: Ms;
}

export interface WithdrawAction extends WalletActionHead {
  type: 'withdraw3';
  destination: Addr;
  amount: Dec;
  time: Ms;
}

export interface UsdSendAction extends WalletActionHead {
  type: 'usdSend';
  destination: Addr;
  amount: Dec;
  time: Ms;
}

export interface ApproveAgentAction extends WalletActionHead {
  type: 'approveAgent';
  agentAddress: Addr;
  agentName: string;
  nonce: Ms;
}

export interface ApproveBuilderFeeAction extends WalletActionHead {
  type: 'approveBuilderFee';
  /** `0.06%`. */
  maxFeeRate: string;
  builder: Addr;
  nonce: Ms;
}

/** Signed by an approved agent, or by the wallet itself. */
export type AgentAction =
  | OrderAction
  | CancelAction
  | TwapOrderAction
  | TwapCancelAction
  | UpdateLeverageAction
  | UpdateIsolatedMarginAction
  | BorrowLendAction
  | SetReferrerAction
  | AgentSetAbstractionAction;

/** Signed by the wallet, as a readable document. */
export type WalletAction =
  | UserSetAbstractionAction
  | SendAssetAction
  | UsdClassTransferAction
  | WithdrawAction
  | UsdSendAction
  | ApproveAgentAction
  | ApproveBuilderFeeAction;

export type ExchangeAction = AgentAction | WalletAction;

export interface ExchangeRequest<Action extends ExchangeAction = ExchangeAction> {
  action: Action;
  nonce: Ms;
  signature: Sig;
  expiresAfter?: Ms;
}

export type OrderLegStatus =
  | { resting: { oid: number } }
  | { filled: { oid: number; avgPx: Dec; totalSz: Dec } }
  | { error: string }
  /** A trigger leg: its order id is asked by client order id. */
  | 'waitingForTrigger'
  /** Take profit or stop loss of an entry that has not filled. */
  | 'waitingForFill';

export type ActionStatus = 'success' | { error: string };

export type ExchangeResponse =
  | { type: 'order'; data: { statuses: OrderLegStatus[] } }
  | { type: 'cancel'; data: { statuses: ActionStatus[] } }
  | { type: 'twapOrder'; data: { status: { running: { twapId: number } } | { error: string } } }
  | { type: 'twapCancel'; data: { status: ActionStatus } }
  | { type: 'default' };

export type ExchangeAnswer =
  { status: 'ok'; response: ExchangeResponse } | { status: 'err'; response: string };

/** A prepared wallet document begins with the network and repeats the action's fields. */
type WalletMessage<Action extends WalletAction> = Omit<Action, 'type' | 'signatureChainId'>;

export type ApproveAgentDoc = Doc<
  WalletMessage<ApproveAgentAction>,
  'HyperliquidTransaction:ApproveAgent'
>;
export type ApproveBuilderFeeDoc = Doc<
  WalletMessage<ApproveBuilderFeeAction>,
  'HyperliquidTransaction:ApproveBuilderFee'
>;
export type UsdClassTransferDoc = Doc<
  WalletMessage<UsdClassTransferAction>,
  'HyperliquidTransaction:UsdClassTransfer'
>;
export type SendAssetDoc = Doc<WalletMessage<SendAssetAction>, 'HyperliquidTransaction:SendAsset'>;
export type UserSetAbstractionDoc = Doc<
  WalletMessage<UserSetAbstractionAction>,
  'HyperliquidTransaction:UserSetAbstraction'
>;
export type WithdrawDoc = Doc<WalletMessage<WithdrawAction>, 'HyperliquidTransaction:Withdraw'>;
export type UsdSendDoc = Doc<WalletMessage<UsdSendAction>, 'HyperliquidTransaction:UsdSend'>;

/** All values are texts; `value` in millionths of a USDC, `deadline` in seconds. */
export type PermitDoc = Doc<
  { owner: Addr; spender: Addr; value: string; nonce: string; deadline: string },
  'Permit'
>;

export interface ExplorerRequest {
  type: 'userDetails';
  user: Addr;
}

export interface ExplorerTx {
  time: Ms;
  hash: string;
  /** Refused actions are listed too. */
  error: string | null;
  action: { type: string } & Record<string, unknown>;
}

/** Newest first, at most 300. */
export interface ExplorerAnswer {
  type: 'userDetails';
  txs: ExplorerTx[];
}
