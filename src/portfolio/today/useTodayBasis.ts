import { useEffect } from 'react';
import { useStore } from 'zustand';
import type { AccountSpot } from '@/portfolio/account/useAccountSpot';
import type { AccountHistory, AccountSnapshot } from '@/venue/account/accountSnapshot';
import { caseKey, isFirstAgain, type BasisEntry, type TodayProbe } from './createTodayJudge';
import { todayJudge } from './todayJudge';

/** How much of today's figure belongs to yesterday. */
export type BasisState =
  | { state: 'off' }
  | { state: 'pending' }
  /** `takenOut` is null where nobody can say; `perps`: it was settled for the perpetuals. */
  | { state: 'judged'; takenOut: string | null; perps: boolean };

const UNSETTLED: BasisState = { state: 'judged', takenOut: null, perps: false };

export function useTodayBasis(
  history: AccountHistory | null,
  probe: TodayProbe | null,
  snapshot: AccountSnapshot | null,
  { holdings, failed }: Pick<AccountSpot, 'holdings' | 'failed'>,
): BasisState {
  const wallet = history?.wallet ?? snapshot?.wallet;
  const key = wallet && probe && snapshot ? caseKey(wallet, probe) : null;
  const entry = useStore(todayJudge.entries, (entries) => (key ? entries.get(key) : undefined));
  useEffect(() => {
    // Holdings that are not known yet mean wait; an empty list means go.
    if (wallet && probe && history && snapshot && holdings) {
      todayJudge.consider({ wallet, probe, history, snapshot, holdings });
    }
  }, [wallet, probe, history, snapshot, holdings]);

  if (!key) return { state: 'off' };
  if (entry) return stateOf(entry);
  const isHopeless = !holdings && (!snapshot?.spotRows || failed);
  return isHopeless ? UNSETTLED : { state: 'pending' };
}

function stateOf(entry: BasisEntry): BasisState {
  const { state } = entry;
  if (state.status === 'pending' || isFirstAgain(entry)) return { state: 'pending' };
  if (state.status === 'failed') return UNSETTLED;
  const { perps, spot, takenOut } = state.result;
  return {
    state: 'judged',
    takenOut: perps.exact || spot.exact ? takenOut : null,
    perps: perps.exact,
  };
}
