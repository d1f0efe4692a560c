import { createAccountFeeds, WHOLE } from './account/accountFeeds';
import { createAccountInfo } from './account/accountInfo';
import { createAccountReaders } from './account/accountReaders';
import { createAssetLeverages } from './account/assetLeverage';
import { createSpotReads } from './account/balances/spotReads';
import { followSpotState } from './account/balances/spotStream';
import { createWithdrawCeiling } from './account/balances/withdrawCeiling';
import { createDexAccounts, type DexState } from './account/dexAccounts';
import { createDexMoves } from './account/dexMoves';
import { createLivePositions } from './account/livePositions';
import { createAccountModes } from './account/mode/accountModes';
import { createProfileReads } from './account/profileReads';
import type { VenueConnection } from './connection/createConnection';
import { venueInfoWeight } from './connection/requestWeight';
import { createFillStream } from './history/fillStream';
import { createHistoryReads } from './history/historyReads';
import { createTwapStreams } from './history/twapStreams';
import { createLive } from './live';
import { createOpenOrdersReader, type OpenOrdersScope } from './orders/openOrdersReader';
import { createOrderReads } from './orders/orderReads';
import { createOrdersFeed } from './orders/ordersFeed';
import type { ReadCause } from './reads/keptRead';
import { createSpotMetaReads } from './spot/spotMetaReads';
import { createSpotUniverse } from './spot/spotUniverse';

export interface UserAccountNeeds {
  connection: VenueConnection;
  /** All balances of a user are here. */
  onAccountShown?(): void;
  /** Told of each live read that was answered or failed, before its figures are published. */
  onRead?(what: string, cause: ReadCause): void;
}

export type UserAccount = ReturnType<typeof createUserAccount>;

/** Everything that is read of a user's account at the venue. Nothing is sent before it is asked for. */
export function createUserAccount({
  connection,
  onAccountShown = () => {},
  onRead = () => {},
}: UserAccountNeeds) {
  const { time } = connection;
  const info = createAccountInfo(connection.postInfoBounded, connection.accountInfoUrl);
  const modes = createAccountModes({ ...info, time });
  const dexAccounts = createDexAccounts({ ...info, time });
  const { beginDexMove, isHalfRead } = createDexMoves(time);
  const leverages = createAssetLeverages({ ...connection, ...info });
  const spotReads = createSpotReads(info);
  const profileReads = createProfileReads(info);
  const orderReads = createOrderReads(info);
  const spotMetaReads = createSpotMetaReads(info);
  const feeds = createAccountFeeds({
    ...modes,
    ...dexAccounts,
    ...spotReads,
    ...profileReads,
    connection,
    onRead(what, cause) {
      onRead(what, cause);
      // Where something is held, orders are read too.
      ordersFeed.look();
    },
  });
  const ordersFeed = createOrdersFeed({
    ...orderReads,
    connection,
    heldDexes: feeds.dexes.held,
    onRead: (cause) => onRead('orders', cause),
  });

  connection.onVenueBack(() => {
    for (const feed of [...Object.values(feeds), ordersFeed]) feed.retryFailed();
  });

  return {
    ...info,
    ...modes,
    ...dexAccounts,
    ...spotReads,
    ...profileReads,
    ...orderReads,
    beginDexMove,
    ...createWithdrawCeiling({ ...modes, ...dexAccounts, ...spotReads }),
    ...leverages,
    ...createHistoryReads(info),
    ...createTwapStreams(connection),
    ...createFillStream(connection),
    ...spotMetaReads,
    ...createSpotUniverse({ ...spotMetaReads, time }),
    readers: createAccountReaders({
      ...modes,
      time,
      feeds,
      isHalfRead,
      followSpotState: (user, onBalances) => followSpotState(connection, user, onBalances),
      onAccountShown,
    }),
    liveOpenOrders: (scope: OpenOrdersScope) =>
      createOpenOrdersReader(scope, { time, feed: ordersFeed }),
    livePositions: (user: string | null, dexes: readonly string[]) =>
      createLivePositions(feeds.dexes, user, dexes),
    /** The account on one dex; null without a user, and until it has answered. */
    liveDex: (user: string, dex: string) =>
      createLive<DexState | null>(user, null, (publish) => {
        const look = () => publish(feeds.dexes.peek(user, dex).answer);
        const end = feeds.dexes.follow(user, [dex], look);
        look();
        return end;
      }),
    /** After every change of the account there: also a read that is out now is no longer kept. */
    dropDexAccountSnapshot(user: string, dex: string) {
      dexAccounts.dropDexAccountSnapshot(user, dex);
      feeds.dexes.noteChange(user, dex);
      feeds.spot.noteChange(user, WHOLE);
    },
    /** False when a position there may be another by now than the last read has shown. */
    arePositionsCurrent: (user: string, dex: string) =>
      feeds.dexes.isCurrent(user, dex) && connection.accountEventsLiveSince(user) !== null,
    /** For an exit: never held back, and shown wherever the list is. */
    readOpenOrdersNow: ordersFeed.readNow,
    /**
     * Those of these dexes whose orders have to be read before all are cancelled: each, as long as the
     * venue still takes so many reads. Then not those that are surely empty.
     */
    dexesToCancelOn(user: string, dexes: readonly string[]): readonly string[] {
      const weight = dexes.length * venueInfoWeight({ type: 'frontendOpenOrders' }, time.now());
      return connection.fitsForExits(weight)
        ? dexes
        : dexes.filter((dex) => !ordersFeed.isSurelyEmpty(user, dex));
    },
    /** The app has come back to the front: what moved meanwhile is read at once. */
    resumeReads() {
      feeds.dexes.resume();
      feeds.spot.resume();
      ordersFeed.resume();
      leverages.resumeLeverages();
    },
    /**
     * A ticket has come to the front: the kind of account has to be known better, and lists of orders
     * that there was no room for have some now.
     */
    noteOrderSurface() {
      feeds.mode.look();
      ordersFeed.retryFailed();
    },
    /** The session ends. */
    forget() {
      feeds.mode.forget();
      feeds.history.forget();
    },
  };
}
