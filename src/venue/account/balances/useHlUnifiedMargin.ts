import { useCallback, useEffect, useState } from 'react';
import { useHeldStore } from '../../screen/useHeldStore';
import { useScreenFocusChange } from '../../screen/useScreenFocusChange';
import { userAccount } from '../../userAccount';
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
  /** The screen shows what the account was worth and has earned: that costs ten times as much. */
  history?: boolean;
}

/** The user's account over the main dex and these builder dexes. Empty without a wallet. */
export function useHlUnifiedMargin(
  wallet: string | null | undefined,
  dexes: readonly string[],
  { printed = false, history = false }: UnifiedMarginOptions = {},
): UnifiedMargin {
  const laneKey = unifiedLaneKey(dexes);
  // By identity: another function is another reader.
  const follow = useCallback(
    (listener: () => void) => (wallet ? readers.follow({ wallet, laneKey }, listener) : () => {}),
    [wallet, laneKey],
  );
  const state = useHeldStore(
    follow,
    () => (wallet ? readers.peek({ wallet, laneKey }) : EMPTY_UNIFIED_MARGIN),
    {
      scope: `${wallet ?? ''}|${laneKey}`,
      waiting: (shown) => unifiedUnanswered(shown, history),
      takesPart: printed,
    },
  );
  const [isHistoryShown, setIsHistoryShown] = useState(false);
  useScreenFocusChange((isFocused) => {
    if (history) setIsHistoryShown(isFocused);
  });
  useEffect(
    () => (wallet && isHistoryShown ? readers.followHistory(wallet) : undefined),
    [wallet, isHistoryShown],
  );
  const retry = () => {
    if (wallet) readers.retry({ wallet, laneKey });
  };
  return { ...state, retry };
}
