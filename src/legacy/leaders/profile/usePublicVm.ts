import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { PREVIEW } from '@/settings/auth';
import { useHlTrader } from '@/venue/traders/useHlTrader';
import { publicVm } from './publicVm';
import { publicVmFixture } from './publicVmFixture';
import type { TraderVM } from './traderVM';

interface PublicVm {
  vm?: TraderVM;
  loading: boolean;
  /** The venue has not told what the trader holds and has done: its lists are empty for no reason. */
  isVenueMissing?: boolean;
  /** There when something could not be read. */
  retry?: () => void;
}

/** Another trader's profile: what one of the two reads brings stands, whatever becomes of the other. */
export function usePublicVm(wallet: string | null | undefined): PublicVm {
  const snapshot = useQuery({
    queryKey: ['trader-snapshot', wallet],
    queryFn: () =>
      answerOf(api.GET('/v1/traders/{wallet}/snapshot', { params: { path: { wallet: wallet! } } })),
    enabled: !!wallet && !PREVIEW,
  });
  const venue = useHlTrader(wallet);

  if (!wallet) return { loading: false };
  if (PREVIEW) return { vm: publicVmFixture(wallet), loading: false };
  if (snapshot.isPending || (snapshot.isError && venue.loading)) return { loading: true };
  const isVenueMissing = !venue.answered && !venue.loading;
  const retry = () => {
    if (snapshot.isError) void snapshot.refetch();
    if (isVenueMissing) venue.retry();
  };
  const hasFailed = snapshot.isError || isVenueMissing;
  const isKnown = snapshot.data !== undefined || venue.answered;
  return {
    vm: isKnown ? publicVm(wallet, snapshot.data, venue) : undefined,
    loading: false,
    isVenueMissing: !venue.answered,
    retry: hasFailed ? retry : undefined,
  };
}
