import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { resolveMarketTabParam } from '@/markets/rows/marketTabParam';
import { useRouteParams } from '@/ui/frame/useRouteParams';
import { useMarketsMetric } from '../rows/marketsMetric';
import {
  FIRST_MARKETS_VIEW,
  followMarketsLink,
  type MarketsLink,
  type MarketsView,
} from './marketsView';

const SERVED = { tab: undefined, cls: undefined };

/** What the user has chosen on the markets tab, or a link for them. */
export function useMarketsView() {
  const { tab, cls } = useRouteParams();
  const link: MarketsLink = { tab, cls };
  const asked = `${link.tab ?? ''}/${link.cls ?? ''}`;
  const [{ view, followed }, setShown] = useState({ view: FIRST_MARKETS_VIEW, followed: '/' });
  if (asked !== followed) setShown({ view: followMarketsLink(view, link), followed: asked });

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
    change: (part: Partial<MarketsView>) => setShown({ view: { ...view, ...part }, followed }),
    /** Only while a link is being followed. */
    askedTab: link.tab,
  };
}
