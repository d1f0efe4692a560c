import { resolveMarketTabParam } from '@/markets/rows/marketTabParam';
import type { MarketTabKey } from '@/markets/rows/marketTabs';
import type { MarketSort } from '@/markets/rows/sortAssets';
import type { MarketsSegment } from '../rows/useSegments';

/** What the markets tab shows. */
export interface MarketsView {
  segment: MarketsSegment;
  /** The page of perpetual markets. */
  category: MarketTabKey;
  /** The user's own order; null for that of the page. */
  sort: MarketSort | null;
  query: string;
}

export const FIRST_MARKETS_VIEW: MarketsView = Object.freeze({
  segment: 'futures',
  category: 'all',
  sort: null,
  query: '',
});

/** What a link to the markets tab asks for. */
export interface MarketsLink {
  tab?: string;
  cls?: string;
}

/** A link names a whole list: nothing that was left open may hide it. */
export function followMarketsLink(view: MarketsView, { tab, cls }: MarketsLink): MarketsView {
  const asked = resolveMarketTabParam(tab);
  const segment = askedSegment(asked?.key, cls);
  if (!segment) return view;
  const category = asked?.key === 'favorites' ? 'all' : asked?.key;
  return {
    segment,
    category: category ?? view.category,
    sort: asked ? (asked.sort ?? null) : view.sort,
    query: '',
  };
}

function askedSegment(key: MarketTabKey | undefined, cls?: string): MarketsSegment | null {
  if (key === 'favorites') return key;
  if (cls === 'spot' || cls === 'futures') return cls;
  return key ? 'futures' : null;
}
