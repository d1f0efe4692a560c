import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useSpotSwitchView } from '@/spot/flags/useSpotFlags';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { rememberTradeClass, useTradeSession, type TradeClass } from './shownMarket/tradeSession';

const CLASSES: readonly TradeClass[] = ['futures', 'spot'];

/**
 * Perpetuals or coins. Until it is known whether coins can be traded, the row stands with its first
 * tab alone: the ticket below must not move under a thumb that is on its way.
 */
export function TradeClassTabs() {
  const { t } = useTranslation('qel');
  const { cls } = useTradeSession();
  const hasSpot = useSpotSwitchView();
  if (hasSpot === false) return null;
  return (
    <View style={styles.row}>
      <UnderlineTabs
        tabs={[t('markets.segFutures'), ...(hasSpot ? [t('markets.segSpot')] : [])]}
        active={hasSpot ? CLASSES.indexOf(cls) : 0}
        onChange={(index) => rememberTradeClass(CLASSES[index]!)}
        size={15}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: 12, paddingTop: 6 },
});
