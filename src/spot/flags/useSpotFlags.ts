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
export const useSpotEnabledView = (): boolean => useSpotSwitchView() === true;

/** The same; null until the switches were read for the first time. */
export function useSpotSwitchView(): boolean | null {
  const { data } = useQuery(freshFlagsQuery);
  return data ? spotFlags(data).spotEnabled : null;
}

export const useWhatsNewReleaseView = (): string | null =>
  spotFlags(useQuery(freshFlagsQuery).data).whatsNewRelease;
