import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useHeldOrder, useHeldRows } from '@/markets/rows/useHeldOrder';
import { useOnScreenCoins } from '@/markets/rows/useOnScreenCoins';
import type { SpotRowView } from '@/spot/pairs/spotRowViews';
import { SPOT_TAB_FAVORITES, SPOT_TAB_HOT, SPOT_TABS, spotTabRows } from '@/spot/pairs/spotTabs';
import { spotMarketsRead, useSpotRowViews } from '@/spot/pairs/useSpotRowViews';
import { hasContent } from '@/ui/loading/loadPhase';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { HomeSpotRow } from './HomeSpotRow';
import { HomeWidget } from './HomeWidget';
import { HOME_WIDGET_ROWS } from './widgetSizes';

/** Favorites have a widget of their own. */
const HOME_SPOT_TABS = SPOT_TABS.map((_, tab) => tab).filter((tab) => tab !== SPOT_TAB_FAVORITES);

/** The spot pairs that move most. */
export function HomeSpotMarkets() {
  const { t } = useTranslation('qel');
  const [tab, setTab] = useState(SPOT_TAB_HOT);
  const { rows: pairs, markets } = useSpotRowViews(true);
  const { phase, retry, retrying } = useLoadPhase(spotMarketsRead(markets), {
    selfRereads: markets.refused,
  });
  const order = useHeldOrder();
  const { onTouchStart, onTouchEnd, onTouchCancel } = order.listProps;
  const rows = useHeldRows(order, keyOf, pairs, [tab], (listed) =>
    spotTabRows(listed, tab, '', null),
  ).slice(0, HOME_WIDGET_ROWS);
  useOnScreenCoins(rows.map(({ wireCoin }) => wireCoin));
  return (
    <View onTouchStart={onTouchStart} onTouchEnd={onTouchEnd} onTouchCancel={onTouchCancel}>
      <HomeWidget
        head={
          <View style={styles.tabs}>
            <UnderlineTabs
              scrollable
              tabs={HOME_SPOT_TABS.map((shown) => t(SPOT_TABS[shown]!.labelKey))}
              active={HOME_SPOT_TABS.indexOf(tab)}
              onChange={(index) => setTab(HOME_SPOT_TABS[index]!)}
            />
          </View>
        }
        more={{ cls: 'spot', tab: SPOT_TABS[tab]!.param }}
        phase={hasContent(phase) && rows.length === 0 ? 'empty' : phase}
        onRetry={retry}
        retrying={retrying}
        empty={{ line: t('markets.noMatch') }}
      >
        {rows.map((row) => (
          <HomeSpotRow key={row.index} row={row} />
        ))}
      </HomeWidget>
    </View>
  );
}

const keyOf = ({ index }: SpotRowView): string => String(index);

const styles = StyleSheet.create({
  tabs: { paddingHorizontal: 12, paddingTop: 8, paddingBottom: 4 },
});
