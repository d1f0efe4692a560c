import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { isFailing } from '@/core/backend/connectivity';
import { PREVIEW } from '@/settings/auth';
import { useHlTrader } from '@/venue/traders/useHlTrader';
import { publicVm } from './publicVm';
import { publicVmFixture } from './publicVmFixture';
import type { TraderVM } from './traderVM';

interface PublicVm {
  vm?: TraderVM;
  loading: boolean;
  /** There when something could not be read. */
  retry?: () => Promise<unknown>;
  /** The venue has told what the trader holds and has done: an empty list means nothing. */
  isVenueKnown: boolean;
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

  const isVenueKnown = PREVIEW || venue.answered;
  if (!wallet) return { loading: false, isVenueKnown };
  if (PREVIEW) return { vm: publicVmFixture(wallet), loading: false, isVenueKnown };
  const isSnapshotMissing = isFailing(snapshot);
  if (snapshot.isPending && (!isSnapshotMissing || venue.loading)) {
    return { loading: true, isVenueKnown };
  }
  const isVenueMissing = !venue.answered && !venue.loading;
  const retry = () =>
    Promise.all([isSnapshotMissing && snapshot.refetch(), isVenueMissing && venue.retry()]);
  const isAnyKnown = snapshot.data !== undefined || venue.answered;
  return {
    vm: isAnyKnown ? publicVm(wallet, snapshot.data, venue) : undefined,
    loading: false,
    retry: isSnapshotMissing || isVenueMissing ? retry : undefined,
    isVenueKnown,
  };
}
