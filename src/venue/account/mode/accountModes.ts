import type { AccountMode as SentMode } from '@contract/venue';
import { createListeners } from '@/lib/listeners';
import type { InfoReadOptions } from '../../connection/infoReads';
import type { TimerId, VenueTime } from '../../connection/time';
import type { AccountInfo } from '../accountInfo';
import {
  parseUserAbstraction,
  parseUserAbstractionRaw,
  type AccountMode,
  type KnownAccountMode,
} from './accountMode';

/** A mode of this age is good enough to move money by. */
export const ACCOUNT_MODE_FRESH_MS = 15_000;
const ACCOUNT_MODE_RETRY_MS = 5000;
const ACCOUNT_MODE_MAX_ATTEMPTS = 3;

export interface AccountModeSnapshot {
  mode: AccountMode;
  /** The last read failed. */
  stale: boolean;
  /** When the mode was read, in epoch milliseconds; 0 for never. */
  at: number;
  /** When that read was sent. */
  asked: number;
  /** When the read was sent that first told of a change to this mode; 0 for none. */
  changedBy: number;
}

export interface AccountModes {
  fetchAccountModeRaw(user: string, options?: InfoReadOptions): Promise<SentMode>;
  fetchAccountMode(user: string, options?: InfoReadOptions): Promise<KnownAccountMode>;
  /** For figures: a known mode stays, also when it could not be read again. */
  accountModeSnapshot(wallet: string | null | undefined): AccountModeSnapshot;
  /** For moves of money: null unless the last read succeeded, at most so long ago. */
  peekAccountMode(wallet: string, maxAgeMs: number): KnownAccountMode | null;
  accountModeKnown(wallet: string): boolean;
  /** Never fails: the snapshot tells how it went. Without force a known mode is not read again. */
  readAccountMode(wallet: string, force: boolean, options?: InfoReadOptions): Promise<void>;
  /** Reads it again, together with whoever reads it now. Fails with the read. */
  rereadAccountMode(wallet: string, options?: InfoReadOptions): Promise<KnownAccountMode>;
  /** After a change of the mode: an answer to a read from before it does not do. */
  refreshAccountMode(wallet: string): Promise<void>;
  /** Fails with the read: whoever moves money must stop there. */
  resolveAccountMode(
    wallet: string,
    maxAgeMs?: number,
    options?: InfoReadOptions,
  ): Promise<KnownAccountMode>;
  /** Reads until the mode is known, a few times at most; answers what ends it. */
  accountModeBurst(wallet: string, force: boolean): () => void;
  /** Told after every read, whichever wallet it was about. Answers the removal. */
  subscribeAccountModes(listener: () => void): () => void;
}

const NEVER_READ: AccountModeSnapshot = {
  mode: 'unknown',
  stale: false,
  at: 0,
  asked: 0,
  changedBy: 0,
};

/** Keeps the mode of each account, and asks only once for all who want to know it. */
export function createAccountModes({
  postAccountInfo,
  time,
}: Pick<AccountInfo, 'postAccountInfo'> & { time: VenueTime }): AccountModes {
  const known = new Map<string, AccountModeSnapshot>();
  const reading = new Map<string, { since: number; mode: Promise<KnownAccountMode> }>();
  const { subscribe, tell } = createListeners();

  const note = (wallet: string, snapshot: AccountModeSnapshot) =>
    known.set(wallet.toLowerCase(), snapshot);

  /** Reads and keeps it. */
  async function learn(wallet: string, options?: InfoReadOptions): Promise<KnownAccountMode> {
    const asked = time.now();
    const mode = await fetchAccountMode(wallet, options);
    const last = accountModeSnapshot(wallet);
    const isChanged = last.mode !== 'unknown' && last.mode !== mode;
    const changedBy = isChanged ? asked : last.changedBy;
    note(wallet, { mode, stale: false, at: time.now(), asked, changedBy });
    return mode;
  }

  const ask = (user: string, options?: InfoReadOptions) =>
    postAccountInfo({ type: 'userAbstraction', user }, options, 'userAbstraction');

  const fetchAccountMode: AccountModes['fetchAccountMode'] = async (user, options) =>
    parseUserAbstraction(await ask(user, options));

  const accountModeSnapshot: AccountModes['accountModeSnapshot'] = (wallet) =>
    known.get(wallet?.toLowerCase() ?? '') ?? NEVER_READ;

  function peekAccountMode(wallet: string, maxAgeMs: number): KnownAccountMode | null {
    const { mode, stale, at } = accountModeSnapshot(wallet);
    return mode === 'unknown' || stale || time.now() - at > maxAgeMs ? null : mode;
  }

  const accountModeKnown = (wallet: string) => peekAccountMode(wallet, Infinity) !== null;

  async function readNow(wallet: string, options?: InfoReadOptions): Promise<KnownAccountMode> {
    try {
      return await learn(wallet, options);
    } catch (error) {
      note(wallet, { ...accountModeSnapshot(wallet), stale: true });
      throw error;
    } finally {
      reading.delete(wallet.toLowerCase());
      tell();
    }
  }

  /** Joins the read that is out, if there is one. */
  function readShared(wallet: string, options?: InfoReadOptions): Promise<KnownAccountMode> {
    const key = wallet.toLowerCase();
    const read = reading.get(key) ?? { since: time.now(), mode: readNow(wallet, options) };
    reading.set(key, read);
    return read.mode;
  }

  async function readAccountMode(wallet: string, force: boolean, options?: InfoReadOptions) {
    if (!force && accountModeKnown(wallet)) return;
    await readShared(wallet, options).catch(() => {});
  }

  return {
    fetchAccountModeRaw: async (user, options) => parseUserAbstractionRaw(await ask(user, options)),
    fetchAccountMode,
    accountModeSnapshot,
    peekAccountMode,
    accountModeKnown,
    readAccountMode,
    rereadAccountMode: readShared,
    async refreshAccountMode(wallet) {
      const out = reading.get(wallet.toLowerCase());
      if (out && out.since < time.now()) await out.mode.catch(() => {});
      await readAccountMode(wallet, true);
    },
    async resolveAccountMode(wallet, maxAgeMs = ACCOUNT_MODE_FRESH_MS, options) {
      const held = peekAccountMode(wallet, maxAgeMs);
      if (held) return held;
      await reading.get(wallet.toLowerCase())?.mode.catch(() => {});
      const joined = peekAccountMode(wallet, maxAgeMs);
      if (joined) return joined;
      // One that can be called off is not shared: others would lose their answer with it.
      if (!options?.signal) return readShared(wallet, options);
      const mode = await learn(wallet, options);
      tell();
      return mode;
    },
    accountModeBurst(wallet, force) {
      let timer: TimerId | null = null;
      let isOver = false;
      async function attempt(number: number) {
        await readAccountMode(wallet, force && number === 1);
        if (isOver || accountModeKnown(wallet) || number === ACCOUNT_MODE_MAX_ATTEMPTS) return;
        timer = time.timeout(() => void attempt(number + 1), ACCOUNT_MODE_RETRY_MS);
      }
      void attempt(1);
      return () => {
        isOver = true;
        time.clear(timer);
      };
    },
    subscribeAccountModes: subscribe,
  };
}
