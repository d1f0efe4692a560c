import { useQuery, useQueryClient } from '@tanstack/react-query';
import { queryKeys } from '@/core/cache/queryKeys';
import { useBuilderFee } from '@/execution/permission/builderFee';
import { PREVIEW } from '@/settings/auth';
import type { BorrowLendUserState } from '@/venue/account/balances/borrowLend';
import { useSeenPolling } from '@/venue/screen/useSeenPolling';
import { suppliedUsdc } from './earnFigures';
import { readLendingState } from './readLendingState';

/** Interest comes slowly, and what the app does itself has it read anew. */
const LOOK_EVERY_MS = 60_000;

export interface EarnAccount {
  /** Whoever has lent USDC has Earn, whatever the backend's switch says. */
  isOn: boolean;
  /** USDC can be lent: the switch is on. */
  isOffered: boolean;
  /** Both are known, and not just assumed. */
  isKnown: boolean;
  /** USDC that is lent, with its interest; null while it is not known. */
  supplied: number | null;
  /** It could not be read again. */
  isSuppliedOld: boolean;
  state: BorrowLendUserState | undefined;
  isError: boolean;
  isFetching: boolean;
  dataUpdatedAt: number;
  refetch: () => void;
}

/**
 * What somebody has lent. For whom Earn is off it is read when a screen comes to the front: they may
 * have lent USDC on the venue's own page, and would miss it here.
 * @param everyMs how often it is read again while it is looked at
 */
export function useEarnAccount(
  wallet: string | null | undefined,
  everyMs = LOOK_EVERY_MS,
): EarnAccount {
  const switches = useBuilderFee(true);
  const isOffered = switches.data?.earnEnabled === true;
  const queryKey = [...queryKeys.earnUser, wallet?.toLowerCase() ?? ''];
  const refetchInterval = useSeenPolling(useQueryClient(), queryKey, everyMs);
  const lending = useQuery({
    queryKey,
    queryFn: ({ signal }) => readLendingState(wallet!, signal),
    enabled: !!wallet && !PREVIEW,
    staleTime: everyMs / 2,
    refetchInterval: ({ state }) =>
      (isOffered || suppliedUsdc(state.data) > 0) && refetchInterval(),
  });
  const isRead = lending.data !== undefined || !wallet || PREVIEW;
  const supplied = isRead ? suppliedUsdc(lending.data) : null;
  const isOn = isOffered || (supplied ?? 0) > 0;
  return {
    isOn,
    isOffered,
    isKnown: isOn || (isRead && switches.data !== undefined),
    supplied,
    isSuppliedOld: lending.isError && (supplied ?? 0) > 0,
    state: lending.data,
    isError: lending.isError || switches.isError,
    isFetching: lending.isFetching || switches.isFetching,
    dataUpdatedAt: lending.dataUpdatedAt,
    refetch() {
      if (!switches.data) void switches.refetch();
      void lending.refetch();
    },
  };
}
