import type {
  Me,
  NotificationRecord,
  PaperOrder,
  PointsEntry,
  ServerOrderRow,
} from '@contract/backend';
import type { Addr, Dec, Iso, Ms } from '@contract/notation';
import type {
  ApproveAgentAction,
  ApproveBuilderFeeAction,
  SendAssetAction,
  UsdClassTransferAction,
} from '@contract/venue';
import type { Logins } from '../login/logins';
import { isoOf } from './iso';
import type {
  Arrival,
  BookedWithdrawal,
  CardOrder,
  KeptAlert,
  OwnReferral,
  Permit,
} from './records';

/** Documents that the backend prepares and relays. */
export type PreparedAction =
  ApproveAgentAction | ApproveBuilderFeeAction | SendAssetAction | UsdClassTransferAction;

export interface PaperPosition extends PaperOrder {
  size: Dec;
  entryPrice: Dec;
}

/** What the backend keeps about one person. */
export interface BackendUser {
  subject: string;
  email?: string;
  wallet: Addr | null;
  walletKind: 'embedded' | 'external';
  /** Issued and not yet used: each challenge serves once. */
  challenges: Set<string>;
  lastChallenge: number;
  handle: string;
  /** Until then the handle does not change; 0 without a wait. */
  handleHeldUntil: Ms;
  withdrawalHoldUntil: Iso | null;
  regionRestricted: boolean;
  /** The X account that was linked to the wallet; `""` without one. */
  xHandle: string;
  /** Keys that were approved once. */
  pastAgents: Set<Addr>;
  /** What was last prepared for the wallet to sign, oldest first. */
  prepared: PreparedAction[];
  /** When the backend last read this user's trades because somebody asked it to. */
  readUpTo: Ms;
  /** Nothing after the first is seen before the second: a booking that comes late. */
  blindFrom: Ms;
  blindUntil: Ms;
  /** Newest first. */
  paperOrders: ServerOrderRow[];
  paperPositions: Map<string, PaperPosition>;
  lastPaperTrade: number;
  /** USDC that reached the user's wallets on Arbitrum, oldest first. */
  arrivals: Arrival[];
  permits: Permit[];
  /** Purchases by card, oldest first. */
  cardOrders: CardOrder[];
  /** Booked ones, oldest first. */
  withdrawals: BookedWithdrawal[];
  referral: OwnReferral;
  /** What was set by hand, in place of what everybody starts with. */
  points: { total?: Dec; entries?: PointsEntry[] };
  /** On its way to the main lane. */
  claim: { amountUsdc: Dec; at: Ms } | null;
  alerts: KeptAlert[];
  /** By idempotency key, deleted ones too. */
  askedAlerts: Map<string, KeptAlert>;
  watchlist: Set<string>;
  follows: Set<Addr>;
  /** Newest first. */
  notifications: NotificationRecord[];
  /** How far the user's orders and fills were turned into notifications. */
  notedUpTo: Ms;
  notedTid: number;
  /** The count of what had happened to the venue account by then. */
  notedChanges: number;
  /** Push tokens of this user's phones. */
  devices: Set<string>;
}

const REFERRAL_OF_A_TRADER: OwnReferral = {
  invitedCount: 7,
  fundedCount: 4,
  activeTraderCount: 2,
  rewards: { pending: '14.25', paid: '62.4' },
};

export class Users {
  private readonly bySubject = new Map<string, BackendUser>();

  /** The login service's token, or `mock:` and a subject. */
  byToken(token: string | null, logins: Logins): BackendUser | null {
    const person = logins.signedIn(token);
    if (person) return this.get(person.subject, person.email);
    return token?.startsWith('mock:') ? this.get(token.slice('mock:'.length)) : null;
  }

  get(subject: string, email?: string): BackendUser {
    const known = this.bySubject.get(subject);
    if (known) return known;
    const user: BackendUser = {
      subject,
      email,
      wallet: null,
      walletKind: 'embedded',
      challenges: new Set(),
      lastChallenge: 0,
      handle: '',
      handleHeldUntil: 0,
      withdrawalHoldUntil: null,
      regionRestricted: false,
      xHandle: '',
      pastAgents: new Set(),
      prepared: [],
      readUpTo: 0,
      blindFrom: 0,
      blindUntil: 0,
      paperOrders: [],
      paperPositions: new Map(),
      lastPaperTrade: 0,
      arrivals: [],
      permits: [],
      cardOrders: [],
      withdrawals: [],
      referral: email?.startsWith('trader') ? structuredClone(REFERRAL_OF_A_TRADER) : {},
      points: {},
      claim: null,
      alerts: [],
      askedAlerts: new Map(),
      watchlist: new Set(),
      follows: new Set(),
      notifications: [],
      notedUpTo: 0,
      notedTid: 0,
      notedChanges: -1,
      devices: new Set(),
    };
    this.bySubject.set(subject, user);
    return user;
  }

  all(): Iterable<BackendUser> {
    return this.bySubject.values();
  }

  delete(user: BackendUser) {
    this.bySubject.delete(user.subject);
  }
}

export function meOf(user: BackendUser): Me {
  return {
    user: { id: user.subject, ...(user.email && { email: user.email }) },
    profile: {
      handle: user.handle,
      nextHandleChangeAt: user.handleHeldUntil ? isoOf(user.handleHeldUntil) : null,
    },
    walletKind: user.walletKind,
    regionRestricted: user.regionRestricted,
    withdrawalHoldUntil: user.withdrawalHoldUntil,
  };
}
