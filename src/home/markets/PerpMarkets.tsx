/*
 * Lays out the tabs, region chips, column heads and swipeable pages of the perpetual markets. The
 * parent owns the view and gets changes as parts through `onChange`; the chosen regions live in a
 * store, by tab. Rows come from `useLiveMarketRows`, and the tags decide which pages and regions
 * there are. Each page gets the whole list and narrows it itself, while the held order, the
 * refresh and the load are shared by all pages.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { useMarketTags } from '@/markets/icons/useMarketTags';
import { symbolOf } from '@/markets/rows/assetRow';
import { ListPrices } from '@/markets/rows/ListPrices';
import {
  REGION_ALL,
  REGION_CHIP_TABS,
  regionInForce,
  useMarketsRegion,
} from '@/markets/rows/marketsRegion';
import { DEFAULT_MARKET_SORT } from '@/markets/rows/marketTabParam';
import { buildMarketTabs, isTabUnknown, tabRows } from '@/markets/rows/marketTabs';
import { useHeldOrder } from '@/markets/rows/useHeldOrder';
import { useListTop } from '@/markets/rows/useListTop';
import { useLiveMarketRows } from '@/markets/rows/useLiveMarketRows';
import { useVisibleRowCoins } from '@/markets/rows/useVisibleRowCoins';
import { categoriesPresent, regionsPresent } from '@/markets/tags/marketCategory';
import { FadeAfterWait } from '@/ui/loading/FadeAfterWait';
import { hasContent } from '@/ui/loading/loadPhase';
import { useListRefresh } from '@/ui/loading/useListRefresh';
import { TabPages } from '@/ui/tabs/TabPages';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { useMarketsLoad } from '../rows/useMarketsLoad';
import { MarketHeads } from './MarketHeads';
import type { MarketsView } from './marketsView';
import { PerpPage } from './PerpPage';
import { RegionChips } from './RegionChips';

interface PerpMarketsProps {
  view: MarketsView;
  /**
   * Gets only the fields that change, so the owner has to merge them into the view it holds.
   */
  onChange: (part: Partial<MarketsView>) => void;
}

/** All perpetual markets, on a page for each of their kinds. */
export function PerpMarkets({ view, onChange }: PerpMarketsProps) {
  const { t } = useTranslation('qel');
  const { width } = useWindowDimensions();
  const { assets } = useLiveMarketRows(false);
  const { phase, retry, retrying } = useMarketsLoad(assets);
  const refresh = useListRefresh(() => queryClient.refetchQueries({ queryKey: queryKeys.markets }));
  const tags = useMarketTags();
  // Spaces alone count as no search, so the pages and region chips stay as they are.
  const query = view.query.trim();
  const sort = view.sort ?? DEFAULT_MARKET_SORT;

  const symbols = assets.map(symbolOf);
  // Favorites are a segment of their own, not a page here. Each page number below counts in this
  // filtered list, so `labels` and `active` must be derived from it too.
  const pages = buildMarketTabs(categoriesPresent(symbols, tags)).filter(
    ({ key }) => key !== 'favorites',
  );
  // `findIndex` gives -1 for a category that has no page, which becomes 0, the first page. The
  // view keeps its category, so that page opens by itself if later tags bring it.
  const active = Math.max(
    0,
    pages.findIndex(({ key }) => key === view.category),
  );
  // A sort belongs to the page on which it was chosen: on another one null brings back
  // `DEFAULT_MARKET_SORT`.
  const goTo = (page: number) => onChange({ category: pages[page]!.key, sort: null });

  const chosenRegions = useMarketsRegion(({ byTab }) => byTab);
  const chooseRegion = useMarketsRegion(({ set }) => set);
  // The regions to offer on a page, taken from the rows of its own tab. A search runs through all
  // markets, so it offers none.
  const regionsOf = (page: number): string[] => {
    const { key } = pages[page]!;
    if (query !== '' || !REGION_CHIP_TABS.has(key)) return [];
    return regionsPresent(tabRows(assets, key, tags).map(symbolOf), tags);
  };
  const { key: activeKey } = pages[active]!;
  // The strip needs at least two of these, since a single region would be no choice; during a
  // search the list is empty and the strip goes away.
  const offered = regionsOf(active);

  // Held here once for all pages, so the same hold applies whichever page is touched.
  const order = useHeldOrder();
  const listRef = useListTop(query);
  const { listProps } = useVisibleRowCoins(symbolOf, active);
  const labels = pages.map(({ labelKey }) => t(labelKey));

  // What a page shows in place of rows. Until the list has content, its own phase counts; after
  // that, a page whose tab is still unknown for want of tags is a placeholder, and any other is
  // empty. When the load has failed, the page in view says `failed` and its neighbour `quiet`.
  function phaseOf(page: number) {
    const empty = isTabUnknown(pages[page]!.key, tags) ? 'placeholder' : 'empty';
    const own = hasContent(phase) ? empty : phase;
    // One skeleton and one way to try again are enough.
    const isQuiet = page !== active && (own === 'placeholder' || own === 'failed');
    return isQuiet ? 'quiet' : own;
  }

  return (
    <View style={styles.fill}>
      <View style={styles.tabs}>
        <UnderlineTabs scrollable size={15} tabs={labels} active={active} onChange={goTo} />
      </View>
      {offered.length > 1 && (
        <RegionChips
          regions={offered}
          chosen={regionInForce(chosenRegions[activeKey], offered)}
          onChoose={(region) => chooseRegion(activeKey, region)}
        />
      )}
      <MarketHeads sort={sort} onSort={(next) => onChange({ sort: next })} />
      <FadeAfterWait phase={phase} always style={styles.fill}>
        <TabPages
          tabs={labels}
          active={active}
          onChange={goTo}
          width={width}
          renderPage={(page) => {
            // Region and phase are worked out for this page, not for the active one, because the
            // page beside it is drawn as well and may have another region chosen.
            const { key } = pages[page]!;
            return (
              <PerpPage
                {...listProps(page)}
                ref={listRef}
                order={order}
                assets={assets}
                tags={tags}
                tab={key}
                region={regionInForce(chosenRegions[key], regionsOf(page)) || REGION_ALL}
                query={query}
                sort={sort}
                isOld={phase === 'stale'}
                refresh={refresh}
                slot={{
                  phase: phaseOf(page),
                  onRetry: retry,
                  retrying,
                  empty: { line: t('markets.noMatch') },
                }}
              />
            );
          }}
        />
      </FadeAfterWait>
      <ListPrices assets={assets} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  tabs: { paddingHorizontal: 16, paddingTop: 8 },
});
