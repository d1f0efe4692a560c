import { create } from 'zustand';
import type { MarketTabKey } from './marketTabs';

/** No region in particular. */
export const REGION_ALL = '';

/** The tabs whose markets can be chosen by their region. */
export const REGION_CHIP_TABS: ReadonlySet<MarketTabKey> = new Set(['stocks', 'indices', 'preipo']);

interface MarketsRegion {
  byTab: Readonly<Partial<Record<MarketTabKey, string>>>;
  set: (tab: MarketTabKey, region: string) => void;
}

/** The region chosen on each tab, for this run of the app. */
export const useMarketsRegion = create<MarketsRegion>((update) => ({
  byTab: {},
  set: (tab, region) => update(({ byTab }) => ({ byTab: { ...byTab, [tab]: region } })),
}));

/** A chosen region waits while it has no markets. */
export const regionInForce = (chosen: string | undefined, offered?: readonly string[]): string =>
  chosen && offered?.includes(chosen) ? chosen : REGION_ALL;
