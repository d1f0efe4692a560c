import { isRecord } from '@/lib/record';
import { dexOf } from '@/lib/venueCoin';
import type { InfoReadOptions } from '../connection/infoReads';
import type { VenueTime } from '../connection/time';
import type { AccountInfo } from './accountInfo';
import { laneName, parseClearinghouseState, type DexAccount } from './clearinghouse';
import {
  parseIsolatedMargin,
  parseLanePosition,
  parseVenuePositionMeta,
  type IsolatedMargin,
  type LanePosition,
  type VenuePositionMeta,
} from './positions';

export interface DexState {
  account: DexAccount;
  positions: VenuePositionMeta[];
}

/** Reads of a user's margin accounts. A dex of "" is the main one. */
export interface DexAccounts {
  fetchDexState(user: string, dex: string, options?: InfoReadOptions): Promise<DexState>;
  fetchDexAccount(user: string, dex: string, options?: InfoReadOptions): Promise<DexAccount>;
  fetchDexAccountWithPosition(
    user: string,
    dex: string,
    coin: string,
    options?: InfoReadOptions,
  ): Promise<{ account: DexAccount; position: LanePosition | null }>;
  fetchVenuePositionMeta(user: string, dex: string): Promise<VenuePositionMeta[]>;
  fetchIsolatedMargin(
    user: string,
    coin: string,
    options?: InfoReadOptions,
  ): Promise<IsolatedMargin | null>;
  /** What was read last of each dex, in this order; null when one is missing or older than that. */
  peekDexAccounts(user: string, dexes: readonly string[], maxAgeMs: number): DexAccount[] | null;
  /** After every change of the account: also a read that is out now is no longer kept. */
  dropDexAccountSnapshot(user: string, dex: string): void;
}

/** Where the reads of one wallet and dex leave their figures. */
interface Drawer {
  latest?: { at: number; account: DexAccount };
}

export function createDexAccounts({
  postAccountInfo,
  time,
}: Pick<AccountInfo, 'postAccountInfo'> & { time: VenueTime }): DexAccounts {
  const drawers = new Map<string, Drawer>();

  const keyOf = (user: string, dex: string) => `${user.toLowerCase()}:${dex}`;

  function drawerOf(user: string, dex: string): Drawer {
    const key = keyOf(user, dex);
    const drawer = drawers.get(key) ?? {};
    drawers.set(key, drawer);
    return drawer;
  }

  const ask = (user: string, dex: string, options?: InfoReadOptions, what?: string) =>
    postAccountInfo({ type: 'clearinghouseState', user, ...(dex && { dex }) }, options, what);

  const askNamed = (user: string, dex: string, options?: InfoReadOptions) =>
    ask(user, dex, options, `clearinghouseState(${laneName(dex)})`);

  async function readAccount(user: string, dex: string, options?: InfoReadOptions) {
    const drawer = drawerOf(user, dex);
    const state = parseClearinghouseState(await askNamed(user, dex, options), dex);
    drawer.latest = { at: time.now(), account: state.account };
    return state;
  }

  const fetchDexState: DexAccounts['fetchDexState'] = async (user, dex, options) => {
    const { account, assetPositions } = await readAccount(user, dex, options);
    return { account, positions: parseVenuePositionMeta(assetPositions) };
  };

  return {
    fetchDexState,
    fetchDexAccount: async (user, dex, options) => (await readAccount(user, dex, options)).account,
    async fetchDexAccountWithPosition(user, dex, coin, options) {
      const { account, assetPositions } = await readAccount(user, dex, options);
      return { account, position: parseLanePosition(assetPositions, coin) };
    },
    async fetchVenuePositionMeta(user, dex) {
      const { assetPositions } = parseClearinghouseState(await ask(user, dex), dex);
      return parseVenuePositionMeta(assetPositions);
    },
    async fetchIsolatedMargin(user, coin, options) {
      const answer = await askNamed(user, dexOf(coin) ?? '', options);
      return parseIsolatedMargin(isRecord(answer) ? answer.assetPositions : null, coin);
    },
    peekDexAccounts(user, dexes, maxAgeMs) {
      const now = time.now();
      const accounts = dexes.flatMap((dex) => {
        const latest = drawers.get(keyOf(user, dex))?.latest;
        return latest && now - latest.at <= maxAgeMs ? latest.account : [];
      });
      return accounts.length === dexes.length ? accounts : null;
    },
    dropDexAccountSnapshot: (user, dex) => void drawers.delete(keyOf(user, dex)),
  };
}
