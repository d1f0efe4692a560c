import { useQuery } from '@tanstack/react-query';
import { useBuilderFee } from '@/execution/permission/builderFee';
import { freshFlagsQuery, spotFlags, type SpotFlags } from './spotFlags';

/** The switches, kept current for as long as a screen shows what hangs on them. */
export const useSpotFlags = (): SpotFlags => spotFlags(useBuilderFee(true).data);

/** Whether coins can be traded; null until the switches have been answered or have failed. */
export function useIsSpotOn(): boolean | null {
  const { data, isPending } = useBuilderFee(true);
  return isPending ? null : spotFlags(data).spotEnabled;
}

/** As last read, however long ago: what is shown does not close while the backend is silent. */
export const useSpotEnabledView = (): boolean =>
  spotFlags(useQuery(freshFlagsQuery).data).spotEnabled;

export const useWhatsNewReleaseView = (): string | null =>
  spotFlags(useQuery(freshFlagsQuery).data).whatsNewRelease;
