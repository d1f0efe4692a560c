import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { orderTypeWord } from '@/i18n/orderTypeWord';
import { marketName } from '@/lib/marketName';
import { pairLabel } from '@/lib/priceFormat';
import { fmtDateTime } from '@/lib/timeFormat';
import { dexOf } from '@/lib/venueCoin';
import type { NamedOrder } from '@/positions/exits/cancelOrders';
import { FieldRow } from '@/ui/figures/FieldRow';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import { OrderCard, SideText } from './OrderCard';
import { conditionalOrder } from './orderRows';

interface ConditionalOrderCardProps {
  order: TriggerOrderRow;
  symbol: string;
  szDecimals?: number;
  isCancelling: boolean;
  /** Only for the stop of a position that is shown. */
  onEditStop?: (order: TriggerOrderRow) => void;
  onCancel: (order: NamedOrder) => void;
}

export const ConditionalOrderCard = memo(function ConditionalOrderCard({
  order,
  symbol,
  szDecimals,
  isCancelling,
  onEditStop,
  onCancel,
}: ConditionalOrderCardProps) {
  const { t } = useTranslation('qel');
  const { amountText, priceText, conditionText } = conditionalOrder(order, t, szDecimals);
  const { oid, orderType, isBuy, timestamp, reduceOnly } = order;
  const name = [
    marketName(symbol),
    orderTypeWord(orderType, t),
    t(isBuy ? 'terminal.buy' : 'terminal.sell'),
    amountText,
    conditionText,
  ].join(', ');
  return (
    <OrderCard
      pair={pairLabel(symbol)}
      name={name}
      dex={dexOf(symbol)}
      tag={t('terminal.perp')}
      isCancelling={isCancelling}
      onCancel={() => onCancel({ symbol, venueOrderId: String(oid), name })}
    >
      <View style={styles.kind}>
        <QText size={12} color={qel.sub} numberOfLines={1} style={styles.type}>
          {orderTypeWord(orderType, t)} / <SideText isBuy={isBuy} />
        </QText>
        {timestamp > 0 && (
          <QText size={11} color={qel.sub}>
            {fmtDateTime(timestamp)}
          </QText>
        )}
      </View>
      <FieldRow name={t('terminal.amountUsdc')} value={amountText} />
      <FieldRow name={t('terminal.price')} value={priceText} />
      <FieldRow
        name={t('terminal.conditions')}
        value={conditionText}
        onEdit={onEditStop && (() => onEditStop(order))}
      />
      <FieldRow
        name={t('terminal.reduceOnly')}
        value={t(reduceOnly ? 'terminal.trueLabel' : 'terminal.falseLabel')}
      />
    </OrderCard>
  );
});

const styles = StyleSheet.create({
  kind: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
  },
  type: { flexShrink: 1 },
});
