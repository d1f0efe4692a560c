import { useSyncExternalStore } from 'react';
import { accountModeSnapshot, subscribeAccountModes } from '../../userAccount';
import type { AccountModeSnapshot } from './accountModes';

/** The kind of account, also where it could not be read again ("stale"). */
export const useAccountModeSnapshot = (wallet: string | null | undefined): AccountModeSnapshot =>
  useSyncExternalStore(subscribeAccountModes, () => accountModeSnapshot(wallet));
