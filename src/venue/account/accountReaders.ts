import type { InfoReadOptions } from '../connection/infoReads';
import {
  createAccountReader,
  LIVE_ACCOUNT_READ,
  NO_ANSWERS,
  UNIFIED_MARGIN_INTERVAL_MS,
  type AccountAnswers,
  type AccountReader,
  type AccountReaderNeeds,
} from './accountReader';
import { createAccountSlot, type SlotKeeper } from './accountSlot';
import { EMPTY_UNIFIED_MARGIN, type UnifiedMarginState } from './balances/unifiedMargin';
import type { AccountModes } from './mode/accountModes';
import type { PortfolioWindows } from './portfolio';

/** Whose account, and over which builder dexes (`unifiedLaneKey`). */
export interface AccountScope {
  wallet: string;
  laneKey: string;
}

export interface AccountReaders {
  /** Keeps the account current until the answer is called. All who follow one scope share its reads. */
  follow(scope: AccountScope, periodMs: number, listener: () => void): () => void;
  /** Empty while nobody follows the scope. */
  peek(scope: AccountScope): UnifiedMarginState;
  /** Reads everything now. */
  retry(scope: AccountScope): void;
  /** For a user about to trade: reads the account modes that are older than a tick. */
  refreshModes(): void;
}

interface Needs extends AccountReaderNeeds, Pick<AccountModes, 'peekAccountMode'> {
  fetchRawPortfolio(user: string, options?: InfoReadOptions): Promise<PortfolioWindows>;
}

interface Wallet {
  /** As it was first written. */
  address: string;
  slot: SlotKeeper;
  /** By lane key, the oldest first. */
  readers: Map<string, { reader: AccountReader; followers: number }>;
}

/** Names a set of builder dexes, in whatever order it was given. */
export const unifiedLaneKey = (dexes: readonly string[]): string =>
  [...new Set(dexes.filter(Boolean))].sort().join(',');

const dexesOf = (laneKey: string) => laneKey.split(',').filter(Boolean);

export function createAccountReaders(needs: Needs): AccountReaders {
  const wallets = new Map<string, Wallet>();
  /** By wallet, for the rest of the turn: a screen that learns of more dexes changes its reader. */
  const justLeft = new Map<string, AccountAnswers>();

  function openWallet(address: string): Wallet {
    const key = address.toLowerCase();
    const known = wallets.get(key);
    if (known) return known;
    const readers: Wallet['readers'] = new Map();
    const slot = createAccountSlot({
      wallet: key,
      time: needs.time,
      fetchPortfolio: () => needs.fetchRawPortfolio(address, LIVE_ACCOUNT_READ),
      onChange: () => readers.forEach(({ reader }) => reader.refresh()),
    });
    const wallet = { address, slot, readers };
    wallets.set(key, wallet);
    return wallet;
  }

  const find = ({ wallet, laneKey }: AccountScope) =>
    wallets.get(wallet.toLowerCase())?.readers.get(laneKey)?.reader;

  return {
    follow({ wallet, laneKey }, periodMs, listener) {
      const key = wallet.toLowerCase();
      const { slot, readers } = openWallet(wallet);
      const isOwner = () => ownerOf(readers) === laneKey;
      const known = readers.get(laneKey);
      const shared = known ?? {
        reader: createAccountReader(
          {
            wallet,
            dexes: dexesOf(laneKey),
            periodMs,
            known: justLeft.get(key) ?? NO_ANSWERS,
            slot,
            isOwner,
          },
          needs,
        ),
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
        justLeft.set(key, shared.reader.answers());
        queueMicrotask(() => justLeft.delete(key));
        readers.delete(laneKey);
        if (readers.size > 0) return;
        slot.end();
        wallets.delete(key);
      };
    },
    peek: (scope) => find(scope)?.state.getState() ?? EMPTY_UNIFIED_MARGIN,
    retry: (scope) => find(scope)?.retry(),
    refreshModes() {
      for (const { address } of wallets.values()) {
        if (needs.peekAccountMode(address, UNIFIED_MARGIN_INTERVAL_MS)) continue;
        void needs.readAccountMode(address, true, LIVE_ACCOUNT_READ);
      }
    },
  };
}

/** The one with the most builder dexes sees the whole account. */
const ownerOf = (readers: Wallet['readers']): string =>
  [...readers.keys()].reduce((owner, laneKey) =>
    dexesOf(laneKey).length > dexesOf(owner).length ? laneKey : owner,
  );
