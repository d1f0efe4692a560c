import { useTranslation } from 'react-i18next';
import { useSpotEnabledView } from '@/spot/flags/useSpotFlags';

/** The kinds of markets between which both tabs switch. */
export type MarketsSegment = 'favorites' | 'futures' | 'spot';

const LABEL_KEY = {
  favorites: 'markets.tabFavorites',
  futures: 'markets.segFutures',
  spot: 'markets.segSpot',
} as const;

const ALL: readonly MarketsSegment[] = ['favorites', 'futures', 'spot'];

/** While spot trading is off, its segment is not offered, and shows perpetuals where it was open. */
export function useSegments(chosen: MarketsSegment, onChoose: (segment: MarketsSegment) => void) {
  const { t } = useTranslation('qel');
  const hasSpot = useSpotEnabledView();
  const offered = hasSpot ? ALL : ALL.filter((segment) => segment !== 'spot');
  const shown = offered.includes(chosen) ? chosen : 'futures';
  return {
    shown,
    /** For `UnderlineTabs`. */
    tabs: {
      tabs: offered.map((segment) => t(LABEL_KEY[segment])),
      active: offered.indexOf(shown),
      onChange: (index: number) => onChoose(offered[index]!),
    },
  };
}
