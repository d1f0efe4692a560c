import { useLiveState } from '../useLive';
import { userAccount } from '../userAccount';
import type { DexAccount } from './clearinghouse';

/** The user's account on one builder dex, kept current; never that of the main dex. */
export const useHlDexAccount = (user: string | null | undefined, dex: string): DexAccount | null =>
  useLiveState([user?.toLowerCase(), dex], () => userAccount.liveDex((dex && user) || '', dex))
    ?.account ?? null;
