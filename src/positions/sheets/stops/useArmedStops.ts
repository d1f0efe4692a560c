import { useQuery } from '@tanstack/react-query';
import { readVenueCoinTriggers } from '@/execution/stops/venueStops';
import type { SheetPosition } from '../PositionSheetFrame';
import { bracketFromTriggers, type TpslBracket } from './stopPlan';

const NONE: TpslBracket = { blocked: false };

interface ArmedStopsRead {
  /** Null until the venue has answered. */
  bracket: TpslBracket | null;
  isFailed: boolean;
  retry: () => void;
}

/**
 * The stops of a position as the venue holds them when its sheet opens. They are not read again by
 * themselves: that would throw away what was typed.
 * @param wallet null on paper, where there are none
 */
export function useArmedStops(
  wallet: string | null,
  { row: { symbol }, figures: { side } }: SheetPosition,
  opening: number,
): ArmedStopsRead {
  const { data, isFetching, isError, refetch } = useQuery({
    queryKey: ['venue', 'armedStops', wallet, symbol, side, opening],
    queryFn: async () => bracketFromTriggers(await readVenueCoinTriggers(wallet!, symbol)),
    enabled: wallet !== null,
    staleTime: Infinity,
    gcTime: 0,
    retry: false,
  });
  return {
    bracket: wallet === null ? NONE : (data ?? null),
    isFailed: isError && !isFetching,
    retry: () => void refetch(),
  };
}
