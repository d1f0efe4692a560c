import { useState, type ComponentProps } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { withColumnTapped } from '@/markets/rows/columnSort';
import { MarketList } from '@/markets/rows/MarketList';
import { useHeldOrder, useHeldRows, type HeldOrder } from '@/markets/rows/useHeldOrder';
import { useListTop } from '@/markets/rows/useListTop';
import { useVisibleRowCoins } from '@/markets/rows/useVisibleRowCoins';
import { FadeAfterWait } from '@/ui/loading/FadeAfterWait';
import { hasContent } from '@/ui/loading/loadPhase';
import { useListRefresh } from '@/ui/loading/useListRefresh';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { TabPages } from '@/ui/tabs/TabPages';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { SpotColumnHeads } from './SpotColumnHeads';
import { SpotMarketRow } from './SpotMarketRow';
import type { SpotRowView } from './spotRowViews';
import {
  SPOT_TAB_FAVORITES,
  SPOT_TAB_HOT,
  SPOT_TABS,
  spotTabRows,
  type SpotSort,
} from './spotTabs';
import { spotMarketsRead, useSpotRowViews } from './useSpotRowViews';

interface SpotMarketsListProps {
  /** What the user searches for. */
  query: string;
  /** Of one page. */
  winW: number;
  /** A tab that a link asks for; each new one is gone to. */
  initialTab?: number | null;
  /** False leaves the tab of favourites out. */
  favorites?: boolean;
}

/** All spot pairs, on tabs with their pages. */
export function SpotMarketsList({
  query,
  winW,
  initialTab = null,
  favorites = true,
}: SpotMarketsListProps) {
  const { t } = useTranslation('qel');
  const tabs = SPOT_TABS.map((_, tab) => tab).filter(
    (tab) => favorites || tab !== SPOT_TAB_FAVORITES,
  );
  const asked = initialTab !== null && tabs.includes(initialTab) ? initialTab : null;
  const [{ tab, sort, askedBefore }, setShown] = useState<{
    tab: number;
    /** Only for this tab. */
    sort: SpotSort | null;
    askedBefore: number | null;
  }>({ tab: asked ?? SPOT_TAB_HOT, sort: null, askedBefore: asked });
  if (asked !== askedBefore) setShown({ tab: asked ?? tab, sort: null, askedBefore: asked });
  const active = Math.max(0, tabs.indexOf(tab));
  const goTo = (page: number) => setShown({ tab: tabs[page]!, sort: null, askedBefore });

  const { rows, markets, onToggleFav } = useSpotRowViews(true);
  const { refused, refetch } = markets;
  const { phase, retry, retrying } = useLoadPhase(spotMarketsRead(markets), {
    selfRereads: refused,
  });
  const refresh = useListRefresh(refetch);
  const order = useHeldOrder();
  const listRef = useListTop(query.trim());
  const { listProps } = useVisibleRowCoins(coinOf, active);
  const labels = tabs.map((shown) => t(SPOT_TABS[shown]!.labelKey));

  function emptyLine(shown: number): string {
    if (refused) return t('markets.unavailableInApp');
    const isUnstarred = shown === SPOT_TAB_FAVORITES && query.trim() === '';
    return t(isUnstarred ? 'markets.noFavorites' : 'markets.noMatch');
  }

  function phaseOf(page: number) {
    if (refused || hasContent(phase)) return 'empty';
    // One skeleton and one way to try again are enough.
    const isQuiet = page !== active && (phase === 'placeholder' || phase === 'failed');
    return isQuiet ? 'quiet' : phase;
  }

  const renderPage = (page: number) => (
    <SpotPage
      {...listProps(page)}
      ref={listRef}
      order={order}
      listed={rows}
      tab={tabs[page]!}
      query={query}
      sort={page === active ? sort : null}
      isOld={phase === 'stale'}
      onToggleFav={onToggleFav}
      refresh={refresh}
      slot={{
        phase: phaseOf(page),
        onRetry: retry,
        retrying,
        empty: { line: emptyLine(tabs[page]!) },
      }}
    />
  );

  return (
    <View style={styles.list}>
      <View style={styles.tabs}>
        <UnderlineTabs scrollable size={15} tabs={labels} active={active} onChange={goTo} />
      </View>
      <SpotColumnHeads
        sort={sort ?? SPOT_TABS[tab]!.sort}
        onTap={(key) => setShown({ tab, sort: withColumnTapped(sort, key), askedBefore })}
      />
      <FadeAfterWait phase={phase} always style={styles.list}>
        <TabPages
          tabs={labels}
          active={active}
          onChange={goTo}
          width={winW}
          renderPage={renderPage}
        />
      </FadeAfterWait>
    </View>
  );
}

interface SpotPageProps extends Omit<
  ComponentProps<typeof MarketList<SpotRowView>>,
  'rows' | 'keyOf' | 'renderRow'
> {
  order: HeldOrder;
  listed: readonly SpotRowView[];
  tab: number;
  query: string;
  sort: SpotSort | null;
  isOld: boolean;
  onToggleFav: (index: number) => void;
}

function SpotPage({ order, listed, tab, query, sort, isOld, onToggleFav, ...list }: SpotPageProps) {
  const found = spotTabRows(listed, tab, query, sort);
  const rows = useHeldRows(order, keyOf, found, [tab, query.trim(), sort], asTheyCome);
  return (
    <MarketList
      {...list}
      {...order.listProps}
      rows={rows}
      keyOf={keyOf}
      renderRow={(row) => <SpotMarketRow row={row} onToggleFav={onToggleFav} stale={isOld} />}
    />
  );
}

const asTheyCome = (rows: readonly SpotRowView[]) => rows;
const coinOf = ({ wireCoin }: SpotRowView): string => wireCoin;
const keyOf = ({ index }: SpotRowView): string => String(index);

const styles = StyleSheet.create({
  list: { flex: 1 },
  tabs: { paddingHorizontal: 16, paddingTop: 8 },
});
