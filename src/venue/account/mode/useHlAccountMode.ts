import { useEffect } from 'react';
import { appState } from '@/platform/appState';
import { PREVIEW } from '@/settings/auth';
import { accountModeBurst, accountModeKnown } from '../../userAccount';
import type { AccountMode } from './accountMode';
import { useAccountModeSnapshot } from './useAccountModeSnapshot';

/**
 * The kind of account, "unknown" also after a read that failed. Read when the screen opens and
 * whenever the app comes back; `eager` has it tried once more when that flag is raised.
 */
export function useHlAccountMode(wallet: string | null | undefined, eager = false): AccountMode {
  const user = PREVIEW ? null : wallet;
  const { mode, stale } = useAccountModeSnapshot(user);

  useEffect(() => {
    if (!user) return undefined;
    let stop = accountModeBurst(user, false);
    const endAppState = appState.subscribe((active) => {
      if (!active) return;
      stop();
      stop = accountModeBurst(user, true);
    });
    return () => {
      stop();
      endAppState();
    };
  }, [user]);

  useEffect(
    () => (user && eager && !accountModeKnown(user) ? accountModeBurst(user, false) : undefined),
    [user, eager],
  );

  return stale ? 'unknown' : mode;
}
