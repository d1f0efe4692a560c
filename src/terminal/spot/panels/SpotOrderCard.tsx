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
import { orderName } from '../../panels/orderName';

interface SpotOrderCardProps {
  order: SpotOpenOrder;
  /** Its name. */
  pair: string;
  /** Absent for a pair that is listed no more. */
  market?: SpotMarket;
  isCancelling: boolean;
  /** Told how the order is called where its card isn't seen. */
  onCancel: (order: SpotOpenOrder, name: string) => void;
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
  const priceText = price > 0 ? fmtPriceFor(price, market?.szDecimals, 'spot') : '—';
  const isBuy = side === 'buy';
  const name = orderName(pair, { isBuy, qtyText: size, priceText }, t);
  return (
    <OrderCard
      pair={pair}
      name={name}
      tag={t('terminal.limit')}
      isBuy={isBuy}
      isCancelling={isCancelling}
      onCancel={() => onCancel(order, name)}
    >
      <View style={styles.figures}>
        <Cell label={t('terminal.price')} value={priceText} />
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
