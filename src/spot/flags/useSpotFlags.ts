import { useQuery } from '@tanstack/react-query';
import { useBuilderFee } from '@/execution/permission/builderFee';
import { freshFlagsQuery, spotFlags, type SpotFlags } from './spotFlags';

/** The switches, kept current for as long as a screen shows what hangs on them. */
export const useSpotFlags = (): SpotFlags => spotFlags(useBuilderFee(true).data);

/** As last read, however long ago: what is shown does not close while the backend is silent. */
export const useSpotEnabledView = (): boolean =>
  spotFlags(useQuery(freshFlagsQuery).data).spotEnabled;

export const useWhatsNewReleaseView = (): string | null =>
  spotFlags(useQuery(freshFlagsQuery).data).whatsNewRelease;
