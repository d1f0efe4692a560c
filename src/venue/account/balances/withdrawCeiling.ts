import type { InfoReadOptions } from '../../connection/infoReads';
import { laneName } from '../clearinghouse';
import type { DexAccounts } from '../dexAccounts';
import type { AccountModes } from '../mode/accountModes';
import { ACCOUNT_MODE_FRESH_MS } from '../mode/accountModes';
import type { SpotReads } from './spotReads';

export interface WithdrawCeiling {
  /** Spot USDC that neither orders nor isolated positions keep. Below zero when they keep more. */
  fetchUnifiedAvailable(
    user: string,
    dexes: readonly string[],
    options?: InfoReadOptions,
  ): Promise<number>;
  /** The most that may be withdrawn, by the kind of account. Null: only the venue can tell. */
  fetchWithdrawCeiling(
    user: string,
    dexes: readonly string[],
    options?: InfoReadOptions,
  ): Promise<number | null>;
}

type Reads = Pick<AccountModes, 'resolveAccountMode'> &
  Pick<DexAccounts, 'fetchDexAccount'> &
  Pick<SpotReads, 'fetchSpotUsdcBalance'>;

export function createWithdrawCeiling({
  resolveAccountMode,
  fetchDexAccount,
  fetchSpotUsdcBalance,
}: Reads): WithdrawCeiling {
  const fetchUnifiedAvailable: WithdrawCeiling['fetchUnifiedAvailable'] = async (
    user,
    dexes,
    options,
  ) => {
    const [spot, ...accounts] = await Promise.all([
      fetchSpotUsdcBalance(user, options),
      ...['', ...dexes.filter(Boolean)].map((dex) => fetchDexAccount(user, dex, options)),
    ]);
    return accounts.reduce((available, { dex, isolatedMargin }) => {
      if (isolatedMargin === undefined) {
        throw new Error(`clearinghouseState(${laneName(dex)}): isolated margin unreadable`);
      }
      return available - isolatedMargin;
    }, spot.total - spot.hold);
  };

  return {
    fetchUnifiedAvailable,
    async fetchWithdrawCeiling(user, dexes, options) {
      const mode = await resolveAccountMode(user, ACCOUNT_MODE_FRESH_MS, options);
      if (mode === 'standard') return (await fetchDexAccount(user, '', options)).withdrawable;
      if (mode === 'unified') return fetchUnifiedAvailable(user, dexes, options);
      // Nobody's money is locked in because the venue has a new kind of account.
      if (mode === 'new') return null;
      throw new Error('portfolioMargin: withdrawable not derivable');
    },
  };
}
