import type { BuilderFee } from '@contract/backend';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { builderFeeQuery } from '@/execution/permission/builderFee';

export const SPOT_FLAGS_FRESH_MS = 60_000;

/** What the backend switches on and off at run time, beside the fee that its answer is about. */
export interface SpotFlags {
  spotEnabled: boolean;
  unifiedNewUsers: boolean;
  unifiedExistingPrompt: boolean;
  /** Null while it is not known. */
  takerVolumeEnabled: boolean | null;
  /** The id of the published release notes. */
  whatsNewRelease: string | null;
}

/** Only exactly true switches something on; all is off while there is no answer. */
export function spotFlags(answer: Partial<BuilderFee> | undefined): SpotFlags {
  const taker: unknown = answer?.takerVolumeEnabled;
  const release: unknown = answer?.whatsNewRelease;
  return {
    spotEnabled: answer?.spotEnabled === true,
    unifiedNewUsers: answer?.unifiedNewUsers === true,
    unifiedExistingPrompt: answer?.unifiedExistingPrompt === true,
    takerVolumeEnabled: typeof taker === 'boolean' ? taker : null,
    whatsNewRelease: typeof release === 'string' && release !== '' ? release : null,
  };
}

/** The same answer that screens look at, read anew after a minute. Null when that fails. */
export async function fetchSpotFlags(): Promise<SpotFlags | null> {
  try {
    return spotFlags(await queryClient.fetchQuery(freshFlagsQuery));
  } catch {
    return null;
  }
}

export function peekSpotFlags(): SpotFlags | null {
  const { data, dataUpdatedAt = 0 } =
    queryClient.getQueryState<BuilderFee>(queryKeys.builderFee) ?? {};
  return data && Date.now() - dataUpdatedAt <= SPOT_FLAGS_FRESH_MS ? spotFlags(data) : null;
}

/** For whoever needs no more than a look now and then. */
export const freshFlagsQuery = { ...builderFeeQuery, staleTime: SPOT_FLAGS_FRESH_MS };
