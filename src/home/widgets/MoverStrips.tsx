import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useMarketTags } from '@/markets/icons/useMarketTags';
import { symbolOf, type AssetRow } from '@/markets/rows/assetRow';
import { atNewestPrice } from '@/markets/rows/atNewestPrice';
import { ListPrices } from '@/markets/rows/ListPrices';
import { useHeldOrder, useHeldRows, type HeldOrder } from '@/markets/rows/useHeldOrder';
import { useLiveMarketRows } from '@/markets/rows/useLiveMarketRows';
import { useOnScreenCoins } from '@/markets/rows/useOnScreenCoins';
import type { MarketTagTable } from '@/markets/tags/marketTags';
import { hasContent, type LoadPhaseState } from '@/ui/loading/loadPhase';
import { TabPages } from '@/ui/tabs/TabPages';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { useMarketsLoad } from '../rows/useMarketsLoad';
import { HOME_STRIPS, stripMarkets, stripMetric, stripOrder, type StripTab } from './homeStrips';
import { HomeWidget } from './HomeWidget';
import { MoverRow } from './MoverRow';
import { HOME_WIDGET_ROWS } from './widgetSizes';

interface MoverStripsProps {
  active: number;
  onChange: (strip: number) => void;
}

/** The perpetual markets that move most, side by side. */
export function MoverStrips({ active, onChange }: MoverStripsProps) {
  const { t } = useTranslation('qel');
  const { width } = useWindowDimensions();
  const { assets } = useLiveMarketRows(false);
  const load = useMarketsLoad(assets);
  const tags = useMarketTags();
  const order = useHeldOrder();
  const { onTouchStart, onTouchEnd, onTouchCancel } = order.listProps;
  const labels = HOME_STRIPS.map(({ labelKey }) => t(labelKey));
  return (
    <View
      onTouchStart={onTouchStart}
      onTouchEnd={onTouchEnd}
      onTouchCancel={onTouchCancel}
      style={styles.strips}
    >
      <View style={styles.tabs}>
        <UnderlineTabs scrollable tabs={labels} active={active} onChange={onChange} />
      </View>
      <TabPages
        tabs={labels}
        active={active}
        onChange={onChange}
        width={width}
        renderPage={(page) => (
          <Strip
            tab={HOME_STRIPS[page]!.tab}
            isActive={page === active}
            assets={assets}
            tags={tags}
            load={load}
            order={order}
          />
        )}
      />
      <ListPrices assets={assets} />
    </View>
  );
}

interface StripProps {
  tab: StripTab;
  isActive: boolean;
  assets: readonly AssetRow[];
  tags: MarketTagTable | null;
  load: LoadPhaseState<readonly AssetRow[]>;
  order: HeldOrder;
}

function Strip({ tab, isActive, assets, tags, load, order }: StripProps) {
  const { t } = useTranslation('qel');
  const rows = useHeldRows(order, symbolOf, stripMarkets(assets, tab, tags), [tab], (listed) =>
    stripOrder(listed.map(atNewestPrice), tab),
  ).slice(0, HOME_WIDGET_ROWS);
  useOnScreenCoins(rows.map(symbolOf), isActive);

  const { phase, retry, retrying } = load;
  // One skeleton and one way to try again are enough.
  const isQuiet = !isActive && (phase === 'placeholder' || phase === 'failed');
  const isEmpty = hasContent(phase) && rows.length === 0;
  return (
    <HomeWidget
      more={{ tab }}
      phase={isQuiet ? 'quiet' : isEmpty ? 'empty' : phase}
      onRetry={retry}
      retrying={retrying}
      empty={{ line: t('markets.noMatch') }}
    >
      {rows.map((row) => (
        <MoverRow key={row.symbol} row={row} metric={stripMetric(tab)} stale={phase === 'stale'} />
      ))}
    </HomeWidget>
  );
}

const styles = StyleSheet.create({
  strips: { gap: 10 },
  tabs: { paddingHorizontal: 16 },
});
