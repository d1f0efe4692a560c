import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { dec, dMul, dNum } from '@/lib/exactDecimal';
import { groupedDecimal } from '@/lib/groupedDecimal';
import { fmtPriceFor } from '@/lib/priceFormat';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import { Cell } from '@/ui/figures/Cell';
import type { SpotOpenOrder } from '@/venue/spot/spotOpenOrders';
import { OrderCard } from '../../panels/OrderCard';

interface SpotOrderCardProps {
  order: SpotOpenOrder;
  /** Its name. */
  pair: string;
  /** Absent for a pair that is listed no more. */
  market?: SpotMarket;
  isCancelling: boolean;
  onCancel: (order: SpotOpenOrder) => void;
}

export const SpotOrderCard = memo(function SpotOrderCard({
  order,
  pair,
  market,
  isCancelling,
  onCancel,
}: SpotOrderCardProps) {
  const { t } = useTranslation('qel');
  const { side, size, filledSize } = order;
  const price = Number(order.price);
  const total = dNum(dMul(dec(order.price), dec(size)));
  return (
    <OrderCard
      pair={pair}
      tag={t('terminal.limit')}
      isBuy={side === 'buy'}
      isCancelling={isCancelling}
      onCancel={() => onCancel(order)}
    >
      <View style={styles.figures}>
        <Cell
          label={t('terminal.price')}
          value={price > 0 ? fmtPriceFor(price, market?.szDecimals, 'spot') : '—'}
        />
        <Cell label={t('orderForm.amount')} value={size} />
        <Cell label={t('terminal.filled')} value={filledSize} />
        <Cell
          label={t('spotTrade.total')}
          value={total > 0 ? `${groupedDecimal(total, 2)} ${market?.quoteSymbol ?? 'USDC'}` : '—'}
          isLast
        />
      </View>
    </OrderCard>
  );
});

const styles = StyleSheet.create({ figures: { flexDirection: 'row', gap: 8 } });
