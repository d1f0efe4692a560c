/** Where a purchase stands whose end nobody knows yet. */
export type OpenPurchaseKind =
  /** The checkout is open above the app. */
  | 'tabOpen'
  /** The user is back. For a minute the provider may still hear of the payment. */
  | 'checking'
  /** It has heard of none. */
  | 'paymentInProgress'
  /** Paid, not delivered yet. */
  | 'processing'
  | 'awaitingAuthorization'
  | 'cardNotApproved'
  | 'providerReportedProblem';

export type PurchaseKind =
  | OpenPurchaseKind
  /** Paid, and not delivered for as long as anybody has looked. */
  | 'stalled'
  /** The USDC goes to a wallet that this device does not hold. */
  | 'previousWallet'
  /** Delivered to the wallet, not yet at the venue. */
  | 'arrived'
  | 'credited'
  | 'failed'
  | 'refunded'
  | 'abandoned'
  | 'cancelled';

const OPEN_KINDS: ReadonlySet<string> = new Set<OpenPurchaseKind>([
  'tabOpen',
  'checking',
  'paymentInProgress',
  'processing',
  'awaitingAuthorization',
  'cardNotApproved',
  'providerReportedProblem',
]);

export const isOpenPurchaseKind = (kind: string): kind is OpenPurchaseKind => OPEN_KINDS.has(kind);
