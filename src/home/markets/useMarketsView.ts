import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { resolveMarketTabParam } from '@/markets/rows/marketTabParam';
import { spotTabOfParam } from '@/spot/pairs/spotTabs';
import { useRouteParams } from '@/ui/frame/useRouteParams';
import { useMarketsMetric } from '../rows/marketsMetric';
import {
  FIRST_MARKETS_VIEW,
  followMarketsLink,
  type MarketsLink,
  type MarketsView,
} from './marketsView';

interface Shown {
  view: MarketsView;
  /** The link that was followed last. */
  followed: string;
  spotTab: number | null;
}

const SERVED = { tab: undefined, cls: undefined };

/** What the user has chosen on the markets tab, or a link for them. */
export function useMarketsView() {
  const { tab, cls } = useRouteParams();
  const link: MarketsLink = { tab, cls };
  const asked = `${link.tab ?? ''}/${link.cls ?? ''}`;
  const [{ view, followed, spotTab }, setShown] = useState<Shown>({
    view: FIRST_MARKETS_VIEW,
    followed: '/',
    spotTab: null,
  });
  if (asked !== followed) {
    const isSpot = link.cls === 'spot' && link.tab !== undefined;
    setShown({
      view: followMarketsLink(view, link),
      followed: asked,
      spotTab: isSpot ? spotTabOfParam(link.tab) : spotTab,
    });
  }

  const navigation = useNavigation();
  const finish = useEffectEvent(() => {
    const metric = resolveMarketTabParam(link.tab)?.metric;
    if (metric) useMarketsMetric.getState().set(metric);
    // Left in the address, the same link would change nothing the next time.
    navigation.setParams(SERVED as never);
  });
  useEffect(() => {
    if (asked !== '/') finish();
  }, [asked]);

  return {
    view,
    change: (part: Partial<MarketsView>) =>
      setShown({ view: { ...view, ...part }, followed, spotTab }),
    /** For which a link has asked, until the list of coins has taken it. */
    spotTab,
    forgetSpotTab: () => setShown({ view, followed, spotTab: null }),
  };
}
