import { WHOLE } from './accountFeeds';
import { createAccountReader, type AccountReader, type AccountReaderNeeds } from './accountReader';
import { createAccountSlot, type SlotKeeper } from './accountSlot';
import { EMPTY_UNIFIED_MARGIN, type UnifiedMarginState } from './balances/unifiedMargin';

/** Whose account, and over which builder dexes (`unifiedLaneKey`). */
export interface AccountScope {
  wallet: string;
  laneKey: string;
}

export interface AccountReaders {
  /** Keeps the account current until the answer is called. All who follow one scope share it. */
  follow(scope: AccountScope, listener: () => void): () => void;
  /** Keeps what the account was worth and has earned current as well. */
  followHistory(wallet: string): () => void;
  /** Empty while nobody follows the scope. */
  peek(scope: AccountScope): UnifiedMarginState;
  /** Reads everything now. */
  retry(scope: AccountScope): void;
}

interface Wallet {
  slot: SlotKeeper;
  /** By lane key, the oldest first. */
  readers: Map<string, { reader: AccountReader; followers: number }>;
}

/** Names a set of builder dexes, in whatever order it was given. */
export const unifiedLaneKey = (dexes: readonly string[]): string =>
  [...new Set(dexes.filter(Boolean))].sort().join(',');

const dexesOf = (laneKey: string) => laneKey.split(',').filter(Boolean);

export function createAccountReaders(needs: AccountReaderNeeds): AccountReaders {
  const { time, feeds } = needs;
  const wallets = new Map<string, Wallet>();

  function openWallet(key: string): Wallet {
    const known = wallets.get(key);
    if (known) return known;
    const readers: Wallet['readers'] = new Map();
    const slot = createAccountSlot({
      wallet: key,
      time,
      historyOutSince: () => feeds.history.outSince(key, WHOLE),
      onChange: () => readers.forEach(({ reader }) => reader.refresh()),
    });
    const wallet = { slot, readers };
    wallets.set(key, wallet);
    return wallet;
  }

  const find = ({ wallet, laneKey }: AccountScope) =>
    wallets.get(wallet.toLowerCase())?.readers.get(laneKey)?.reader;

  return {
    follow({ wallet, laneKey }, listener) {
      const key = wallet.toLowerCase();
      const { slot, readers } = openWallet(key);
      const isOwner = () => ownerOf(readers) === laneKey;
      const known = readers.get(laneKey);
      const shared = known ?? {
        reader: createAccountReader({ wallet, dexes: dexesOf(laneKey), slot, isOwner }, needs),
        followers: 0,
      };
      shared.followers += 1;
      const stopListening = shared.reader.state.subscribe(listener);
      if (!known) {
        readers.set(laneKey, shared);
        shared.reader.start();
      }
      return () => {
        stopListening();
        shared.followers -= 1;
        if (shared.followers > 0) return;
        shared.reader.end();
        readers.delete(laneKey);
        if (readers.size > 0) return;
        slot.end();
        wallets.delete(key);
      };
    },
    followHistory(wallet) {
      const slot = () => wallets.get(wallet.toLowerCase())?.slot;
      const known = () => feeds.history.peek(wallet, WHOLE);
      const end = feeds.history.follow(wallet, [WHOLE], () => slot()?.noteHistory(known()));
      // What has outlived its last follower does only for an account that was kept beside it.
      const { answer, asked } = known();
      if (answer && slot()?.current().history?.asked !== asked) feeds.history.ask(wallet);
      return end;
    },
    peek: (scope) => find(scope)?.state.getState() ?? EMPTY_UNIFIED_MARGIN,
    retry: (scope) => find(scope)?.retry(),
  };
}

/** The one with the most builder dexes sees the whole account. */
const ownerOf = (readers: Wallet['readers']): string =>
  [...readers.keys()].reduce((owner, laneKey) =>
    dexesOf(laneKey).length > dexesOf(owner).length ? laneKey : owner,
  );
