import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { dexOf } from '@/lib/venueCoin';
import { tell } from '@/platform/dialogs';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { coinNames, type SpotMarketsByIndex } from '../trades/coinNames';
import { FilterChip } from './FilterChip';
import type { TradesTab } from './tradesTab';
import type { TradesFilters } from './useTradesFilters';

interface TradesFilterRowsProps {
  tab: TradesTab;
  filters: TradesFilters;
  /** Those that the open tab may list, by the venue's names. */
  coins: readonly string[];
  spotMarkets: SpotMarketsByIndex;
  isSpotOn: boolean;
  onChoose: (change: Partial<TradesFilters>) => void;
}

export function TradesFilterRows({ tab, isSpotOn, ...row }: TradesFilterRowsProps) {
  const classChip = isSpotOn && <ClassChip {...row} />;
  switch (tab) {
    case 'orders':
      return (
        <>
          <KindRow {...row} />
          <ChipRow>
            {classChip}
            <SymbolChip {...row} />
            <OrderChips {...row} />
          </ChipRow>
        </>
      );
    case 'positions':
      return (
        <ChipRow>
          <SymbolChip {...row} />
          <PositionEndChip {...row} />
        </ChipRow>
      );
    case 'openOrders':
    case 'trades':
      return classChip && <ChipRow>{classChip}</ChipRow>;
  }
}

type ChipProps = Omit<TradesFilterRowsProps, 'tab' | 'isSpotOn'>;

const ChipRow = ({ children }: { children: ReactNode }) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    style={styles.row}
    contentContainerStyle={styles.chips}
  >
    {children}
  </ScrollView>
);

function KindRow({ filters: { conditional }, onChoose }: ChipProps) {
  const { t } = useTranslation('qel');
  const explain = () =>
    void tell({
      title: t('trades.basicVsConditionalTitle'),
      message: t('trades.basicVsConditionalMsg'),
      button: t('orderForm.ok'),
    });
  return (
    <View style={styles.kinds}>
      {[false, true].map((isConditional) => {
        const isChosen = conditional === isConditional;
        const name = t(isConditional ? 'trades.conditional' : 'trades.basic');
        return (
          <Touchable
            key={name}
            role="button"
            aria-label={name}
            aria-selected={isChosen}
            hitSlop={{ top: 6, bottom: 6 }}
            onPress={() => onChoose({ conditional: isConditional })}
            style={[styles.kind, isChosen && styles.chosen]}
          >
            <QText
              size={12}
              weight={isChosen ? 'semi' : 'reg'}
              color={isChosen ? qel.text : qel.sub}
            >
              {name}
            </QText>
          </Touchable>
        );
      })}
      <Touchable
        role="button"
        aria-label={t('trades.basicVsConditionalTitle')}
        hitSlop={12}
        onPress={explain}
      >
        <Ionicons name="information-circle-outline" size={16} color={qel.sub} />
      </Touchable>
    </View>
  );
}

function ClassChip({ filters: { shown }, onChoose }: ChipProps) {
  const { t } = useTranslation('qel');
  return (
    <FilterChip
      title={t('trades.classBoth')}
      label={t('trades.classFilter')}
      any={t('trades.classBoth')}
      choices={[
        { id: 'spot', label: t('markets.segSpot') },
        { id: 'futures', label: t('markets.segFutures') },
      ]}
      current={shown === 'all' ? null : shown}
      // A coin of the other class would leave nothing.
      onChoose={(id) => onChoose({ shown: id ?? 'all', symbol: null })}
    />
  );
}

function SymbolChip({ filters: { symbol }, coins, spotMarkets, onChoose }: ChipProps) {
  const { t } = useTranslation('qel');
  // The tabs share the choice, and this one may list nothing of it.
  const offered = symbol === null || coins.includes(symbol) ? coins : [symbol, ...coins];
  return (
    <FilterChip
      title={t('trades.symbol')}
      any={t('trades.allSymbols')}
      choices={offered.map((coin) => ({
        id: coin,
        label: [coinNames(coin, spotMarkets).pair, dexOf(coin)].filter(Boolean).join(' '),
      }))}
      current={symbol}
      onChoose={(coin) => onChoose({ symbol: coin })}
    />
  );
}

function OrderChips({ filters, onChoose }: ChipProps) {
  const { t } = useTranslation('qel');
  return (
    <>
      <FilterChip
        title={t('trades.orderType')}
        any={t('trades.allTypes')}
        choices={[
          { id: 'Limit', label: t('trades.limit') },
          { id: 'Market', label: t('trades.market') },
        ]}
        current={filters.orderType}
        onChoose={(orderType) => onChoose({ orderType })}
      />
      <FilterChip
        title={t('trades.direction')}
        any={t('trades.all')}
        choices={[
          { id: 'buy', label: t('trades.buy') },
          { id: 'sell', label: t('trades.sell') },
        ]}
        current={filters.direction}
        onChoose={(direction) => onChoose({ direction })}
      />
      <FilterChip
        title={t('trades.status')}
        any={t('trades.allStatus')}
        choices={[
          { id: 'filled', label: t('trades.filled') },
          { id: 'canceled', label: t('trades.canceled') },
          { id: 'rejected', label: t('trades.rejected') },
        ]}
        current={filters.status}
        onChoose={(status) => onChoose({ status })}
      />
    </>
  );
}

function PositionEndChip({ filters: { positionEnd }, onChoose }: ChipProps) {
  const { t } = useTranslation('qel');
  return (
    <FilterChip
      title={t('trades.status')}
      any={t('trades.allStatus')}
      choices={[
        { id: 'closed', label: t('trades.statusClosed') },
        { id: 'liquidated', label: t('trades.statusLiquidated') },
      ]}
      current={positionEnd}
      onChoose={(end) => onChoose({ positionEnd: end })}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexGrow: 0, flexShrink: 0 },
  chips: { gap: 16, paddingHorizontal: 16 },
  kinds: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  kind: { height: 28, justifyContent: 'center', paddingHorizontal: 10, borderRadius: 6 },
  chosen: { backgroundColor: qel.input },
});
