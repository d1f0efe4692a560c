import { errors } from '@/i18n/en/qel/errors';
import { UserError } from '@/i18n/userError';
import { marginRoutingAllowed } from '@/venue/account/mode/accountMode';
import { ACCOUNT_MODE_FRESH_MS } from '@/venue/account/mode/accountModes';
import { fetchDexAccount, resolveAccountMode } from '@/venue/userAccount';

/*
 * What is read of an account before money moves between its lanes. Without it nothing moves.
 */

export const ACCOUNT_MODE_READ_FAILED_MSG = errors.accountTypeUnread;
export const BALANCE_READ_FAILED_MSG = errors.accountBalanceUnread;

interface Reading {
  signal?: AbortSignal;
}

/** Only a standard account has lanes. */
export const laneRoutingAllowed = async (wallet: string, reading?: Reading): Promise<boolean> =>
  marginRoutingAllowed(
    await resolveAccountMode(wallet, ACCOUNT_MODE_FRESH_MS, reading).catch(() => {
      throw new UserError('accountModeReadFailed', ACCOUNT_MODE_READ_FAILED_MSG);
    }),
  );

export const readLane = (wallet: string, dex: string, reading?: Reading) =>
  balanceOrRefusal(fetchDexAccount(wallet, dex, reading));

export const balanceOrRefusal = <Balance>(read: Promise<Balance>): Promise<Balance> =>
  read.catch(() => {
    throw new UserError('balanceReadFailed', BALANCE_READ_FAILED_MSG);
  });
