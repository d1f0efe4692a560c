import { useQuery } from '@tanstack/react-query';
import { positionMetaQuery } from './positionMetaQuery';
import type { VenuePositionMeta } from './positions';
import { useAccountEventTrigger } from './useAccountEventTrigger';

type ByCoin = ReadonlyMap<string, VenuePositionMeta>;

export interface VenuePositionMetaQuery {
  byCoin: ByCoin;
  /** "off" without a user; "ready" as soon as there are positions to show, whatever came later. */
  state: 'off' | 'loading' | 'ready' | 'error';
  /** Reads again. A read that is out is given up. */
  refetch(): void;
  /** Reads again, unless a read is out. */
  refetchJoin(): void;
  /** When the answer came, in epoch milliseconds. */
  updatedAt: number;
  /** The dexes that the positions are from, "" being the main one; null before the first answer. */
  answeredLanes: readonly string[] | null;
  /** When the read behind them was sent; 0 before the first answer. */
  readStartedAt: number;
  /** The last read failed, whatever an earlier one has brought. */
  isLatestFailed: boolean;
}

const NO_POSITIONS: ByCoin = new Map();

export function useVenuePositionMetaQuery(
  user: string | null | undefined,
  dexes: readonly string[],
): VenuePositionMetaQuery {
  const options = positionMetaQuery(user, dexes);
  const { data, isError, dataUpdatedAt, refetch } = useQuery(options);
  const refetchJoin = () => void refetch({ cancelRefetch: false });
  useAccountEventTrigger(options.enabled === true, refetchJoin);

  function state(): VenuePositionMetaQuery['state'] {
    if (options.enabled !== true) return 'off';
    if (data) return 'ready';
    return isError ? 'error' : 'loading';
  }

  return {
    byCoin: data?.byCoin ?? NO_POSITIONS,
    state: state(),
    refetch: () => void refetch(),
    refetchJoin,
    updatedAt: dataUpdatedAt,
    answeredLanes: data ? ['', ...dexes] : null,
    readStartedAt: data?.readStartedAt ?? 0,
    isLatestFailed: isError,
  };
}

/** The user's positions on the main dex and these, by coin. */
export const useVenuePositionMeta = (
  user: string | null | undefined,
  dexes: readonly string[],
): ByCoin => useVenuePositionMetaQuery(user, dexes).byCoin;
