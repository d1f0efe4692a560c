import { useCallback } from 'react';
import { useHeldStore } from '../../screen/useHeldStore';
import { userAccount } from '../../userAccount';
import { UNIFIED_MARGIN_INTERVAL_MS } from '../accountReader';
import { unifiedLaneKey } from '../accountReaders';
import { EMPTY_UNIFIED_MARGIN, unifiedUnanswered, type UnifiedMarginState } from './unifiedMargin';

const { readers } = userAccount;

export interface UnifiedMargin extends UnifiedMarginState {
  /** Reads everything now. */
  retry(): void;
}

interface UnifiedMarginOptions {
  /** While its screen is out of sight the binding keeps what it showed. */
  printed?: boolean;
}

/** The user's account over the main dex and these builder dexes. Empty without a wallet. */
export function useHlUnifiedMargin(
  wallet: string | null | undefined,
  dexes: readonly string[],
  intervalMs = UNIFIED_MARGIN_INTERVAL_MS,
  { printed = false }: UnifiedMarginOptions = {},
): UnifiedMargin {
  const laneKey = unifiedLaneKey(dexes);
  // By identity: another function is another reader.
  const follow = useCallback(
    (listener: () => void) =>
      wallet ? readers.follow({ wallet, laneKey }, intervalMs, listener) : () => {},
    [wallet, laneKey, intervalMs],
  );
  const state = useHeldStore(
    follow,
    () => (wallet ? readers.peek({ wallet, laneKey }) : EMPTY_UNIFIED_MARGIN),
    { scope: `${wallet ?? ''}|${laneKey}`, waiting: unifiedUnanswered, takesPart: printed },
  );
  const retry = () => {
    if (wallet) readers.retry({ wallet, laneKey });
  };
  return { ...state, retry };
}
