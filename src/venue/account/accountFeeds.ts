import type { VenueConnection } from '../connection/createConnection';
import type { InfoReadOptions } from '../connection/infoReads';
import { BALANCES_PACE, createEventPace } from '../reads/eventPace';
import type { ReadCause } from '../reads/keptRead';
import { createLaneFeed, type LaneFeed, type LaneFeedNeeds } from '../reads/laneFeed';
import { createReadRounds } from '../reads/readRounds';
import { orderSurfaceInFront } from '../screen/orderSurfaces';
import { ACCOUNT_TICK_SPAN_MS } from './accountSnapshot';
import type { SpotReads, SpotState } from './balances/spotReads';
import type { DexAccounts, DexState } from './dexAccounts';
import { LIVE_ACCOUNT_READ } from './liveRead';
import type { KnownAccountMode } from './mode/accountMode';
import { ACCOUNT_MODE_FRESH_MS, type AccountModes } from './mode/accountModes';
import type { PortfolioWindows } from './portfolio';

/** Figures of open positions move with the market. */
const OPEN_POSITIONS_EVERY_MS = 10_000;
/** USDC from outside arrives on the main dex, and no event tells of it. */
const MAIN_DEX_EVERY_MS = 10_000;
/** For what only events change, should one be lost. */
const CALM_MS = 60_000;
const TICKET_MODE_EVERY_MS = 30_000;
const HISTORY_EVERY_MS = 30_000;
/** Routine reads come so much earlier when others are sent: one moment of the account, not two halves. */
const JOIN_MS = 5000;
/** For answers that cost ten times as much as balances. */
const DEAR_RETRY_WAITS_MS = [2000, 4000, 8000, 30_000];

/** The dex under which stands what a user has only once. */
export const WHOLE = '';

/** What all screens share of a user's account. Each answer is kept current while somebody follows it. */
export interface AccountFeeds {
  /** The clearinghouse of each dex: balances, margin and positions. */
  dexes: LaneFeed<DexState>;
  spot: LaneFeed<SpotState>;
  mode: LaneFeed<KnownAccountMode>;
  history: LaneFeed<PortfolioWindows>;
}

interface AccountFeedNeeds
  extends
    Pick<DexAccounts, 'fetchDexState'>,
    Pick<SpotReads, 'fetchSpotState'>,
    Pick<AccountModes, 'accountModeSnapshot' | 'peekAccountMode' | 'rereadAccountMode'> {
  connection: Pick<
    VenueConnection,
    'time' | 'accountVersion' | 'onUserEventsBegun' | 'isAppActive' | 'venueLedgerWeight'
  >;
  fetchRawPortfolio(user: string, options?: InfoReadOptions): Promise<PortfolioWindows>;
  /** Told of each read that was answered or failed, before its figures are published. */
  onRead(what: string, cause: ReadCause): void;
}

export function createAccountFeeds(needs: AccountFeedNeeds): AccountFeeds {
  const { connection, accountModeSnapshot, peekAccountMode, rereadAccountMode, onRead } = needs;
  const { time, accountVersion, onUserEventsBegun, isAppActive, venueLedgerWeight } = connection;
  const common = {
    time,
    accountVersion,
    onUserEventsBegun,
    rounds: createReadRounds({ time, isAppActive, joinMs: JOIN_MS }),
    pace: createEventPace({ time, spent: venueLedgerWeight, weights: BALANCES_PACE }),
  };

  const dexes = createLaneFeed<DexState>({
    ...common,
    hears: 'shared',
    read: (user, dex) => needs.fetchDexState(user, dex, LIVE_ACCOUNT_READ),
    hasRows: ({ positions }) => positions.length > 0,
    calmMs({ dex, holds }) {
      if (holds) return OPEN_POSITIONS_EVERY_MS;
      return dex === '' ? MAIN_DEX_EVERY_MS : CALM_MS;
    },
    onRead,
  });

  const whole = <T>(
    feed: Pick<LaneFeedNeeds<T>, 'hears' | 'read' | 'calmMs' | 'retryWaitsMs'>,
    name: string,
  ) =>
    createLaneFeed<T>({
      ...common,
      ...feed,
      hasRows: () => true,
      onRead: (_, cause) => onRead(name, cause),
    });

  const spot = whole<SpotState>(
    {
      hears: 'all',
      read: (user) => needs.fetchSpotState(user, LIVE_ACCOUNT_READ),
      // In a unified account it holds the profit of all positions.
      calmMs: ({ user }) => (dexes.held(user).length > 0 ? OPEN_POSITIONS_EVERY_MS : CALM_MS),
    },
    'spot',
  );

  const mode: LaneFeed<KnownAccountMode> = whole<KnownAccountMode>(
    {
      hears: 'none',
      retryWaitsMs: DEAR_RETRY_WAITS_MS,
      // Orders and sweeps read it too: what they have learned counts.
      async read(user) {
        const isFirst = mode.peek(user, WHOLE).answer === null;
        const isKnown = accountModeSnapshot(user).mode !== 'unknown';
        return (
          (isFirst && peekAccountMode(user, ACCOUNT_MODE_FRESH_MS)) ||
          rereadAccountMode(user, dearRead(isKnown))
        );
      },
      calmMs: ({ user, reading }) =>
        accountModeSnapshot(user).at -
        reading.asked +
        (orderSurfaceInFront() ? TICKET_MODE_EVERY_MS : CALM_MS),
    },
    'mode',
  );

  const history: LaneFeed<PortfolioWindows> = whole<PortfolioWindows>(
    {
      hears: 'none',
      retryWaitsMs: DEAR_RETRY_WAITS_MS,
      read(user) {
        // What was earned today is counted from this moment on: the account is needed as it is now.
        // Where nothing is held, nothing is earned.
        const asOf = time.now() - ACCOUNT_TICK_SPAN_MS;
        dexes.ask(user, ['', ...dexes.held(user)], asOf);
        spot.ask(user, undefined, asOf);
        const isKnown = history.peek(user, WHOLE).answer !== null;
        return needs.fetchRawPortfolio(user, dearRead(isKnown));
      },
      calmMs: () => HISTORY_EVERY_MS,
    },
    'history',
  );

  return { dexes, spot, mode, history };
}

/** Without a first answer there is no total, or no profit: that one may use the room left to exits. */
const dearRead = (isKnown: boolean): InfoReadOptions => ({
  ...LIVE_ACCOUNT_READ,
  forExits: !isKnown,
});
