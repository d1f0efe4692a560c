import { queryClient } from '@/core/cache/queryClient';
import { readPreference } from '@/core/preferences';
import { builderFeeQuery } from '@/execution/permission/builderFee';
import { keyValueStore } from '@/platform/keyValueStore';
import type { BorrowLendUserState } from '@/venue/account/balances/borrowLend';
import { LIVE_ACCOUNT_READ } from '@/venue/account/liveRead';
import { fetchBorrowLendUserState } from '@/venue/userAccount';
import { suppliedUsdc } from './earnFigures';

const NOTHING_LENT: BorrowLendUserState = { tokens: [], health: '' };

const nothingLentKey = (wallet: string): string => `vorlo.nothingLent.v1.${wallet.toLowerCase()}`;

/**
 * What somebody has lent and borrowed. The total of an account waits for it. For whom Earn is off, and
 * who had lent nothing at the last look, a read that fails changes nothing: they keep their total.
 */
export async function readLendingState(
  wallet: string,
  signal?: AbortSignal,
): Promise<BorrowLendUserState> {
  const key = nothingLentKey(wallet);
  try {
    const state = await fetchBorrowLendUserState(wallet, {
      ...LIVE_ACCOUNT_READ,
      // Without a first answer there is no total, and no way to take back what is lent.
      forExits: !kept.has(key),
      signal,
    });
    await keep(key, suppliedUsdc(state) === 0).catch(() => {});
    return state;
  } catch (error) {
    const isNothingLent = (await isEarnOff()) && (await readPreference(key)) === '1';
    if (isNothingLent && !signal?.aborted) return NOTHING_LENT;
    throw error;
  }
}

/** At a start the switch is not read yet, and Earn may be on. */
const isEarnOff = (): Promise<boolean> =>
  queryClient.ensureQueryData(builderFeeQuery).then(
    ({ earnEnabled }) => earnEnabled !== true,
    () => false,
  );

/** For a supply, before it is posted: from then on nobody may count on the last look. */
export const forgetNothingLent = (wallet: string): Promise<void> =>
  keep(nothingLentKey(wallet), false);

/** What this run has kept: it is read every minute, and hardly ever changes. */
const kept = new Map<string, boolean>();

async function keep(key: string, isNothingLent: boolean): Promise<void> {
  if (kept.get(key) === isNothingLent) return;
  await (isNothingLent ? keyValueStore.set(key, '1') : keyValueStore.remove(key));
  kept.set(key, isNothingLent);
}
