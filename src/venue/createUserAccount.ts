import { createAccountInfo } from './account/accountInfo';
import { createAccountReaders } from './account/accountReaders';
import { createAssetLeverages } from './account/assetLeverage';
import { createSpotReads } from './account/balances/spotReads';
import { createWithdrawCeiling } from './account/balances/withdrawCeiling';
import { createDexAccounts } from './account/dexAccounts';
import { createAccountModes } from './account/mode/accountModes';
import { createProfileReads } from './account/profileReads';
import type { ReadCause } from './account/repeatedRead';
import type { VenueConnection } from './connection/createConnection';
import { createFillStream } from './history/fillStream';
import { createHistoryReads } from './history/historyReads';
import { createTwapStreams } from './history/twapStreams';
import { createOrderReads } from './orders/orderReads';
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
  const { time, accountVersion } = connection;
  const info = createAccountInfo(connection.postInfoBounded, connection.accountInfoUrl);
  const modes = createAccountModes({ ...info, time });
  const dexAccounts = createDexAccounts({ ...info, time });
  const spotReads = createSpotReads(info);
  const profileReads = createProfileReads(info);
  const orderReads = createOrderReads(info);
  const spotMetaReads = createSpotMetaReads(info);
  const readers = createAccountReaders({
    ...modes,
    ...dexAccounts,
    ...spotReads,
    ...profileReads,
    time,
    accountVersion,
    onAccountRead: onRead,
    onAccountShown,
  });

  return {
    ...info,
    ...modes,
    ...dexAccounts,
    ...spotReads,
    ...profileReads,
    ...orderReads,
    ...createWithdrawCeiling({ ...modes, ...dexAccounts, ...spotReads }),
    ...createAssetLeverages({ ...info, time }),
    ...createHistoryReads(info),
    ...createTwapStreams(connection),
    ...createFillStream(connection),
    ...spotMetaReads,
    ...createSpotUniverse({ ...spotMetaReads, time }),
    readers,
    /** What the reader of open orders needs. */
    openOrders: {
      ...connection,
      ...orderReads,
      onOrdersRead: (cause: ReadCause) => onRead('orders', cause),
    },
  };
}
