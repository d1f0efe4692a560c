import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { marketName } from '@/lib/marketName';
import { pairLabel } from '@/lib/priceFormat';
import { dexOf } from '@/lib/venueCoin';
import type { NamedOrder } from '@/positions/exits/cancelOrders';
import type { EditedOrder } from '@/trade/editOrder/useOrderEdit';
import { PanelButton } from '@/ui/controls/PanelButton';
import { Cell } from '@/ui/figures/Cell';
import { OrderCard } from './OrderCard';
import { orderName } from './orderName';
import type { BasicOrder } from './orderRows';

interface BasicOrderCardProps extends BasicOrder {
  isCancelling: boolean;
  onCancel: (order: NamedOrder) => void;
  /** A change of this order is on its way. */
  isUpdating: boolean;
  onEdit: (order: EditedOrder) => void;
}

export const BasicOrderCard = memo(function BasicOrderCard({
  symbol,
  isBuy,
  venueOrderId,
  typeTag,
  priceText,
  qtyText,
  filledText,
  notionalText,
  isCancelling,
  onCancel,
  isEditable,
  isUpdating,
  onEdit,
}: BasicOrderCardProps) {
  const { t } = useTranslation('qel');
  const name = orderName(marketName(symbol), { isBuy, qtyText, priceText }, t);
  return (
    <OrderCard
      pair={pairLabel(symbol)}
      name={name}
      dex={dexOf(symbol)}
      tag={typeTag}
      isBuy={isBuy}
      isCancelling={isCancelling}
      onCancel={venueOrderId === null ? null : () => onCancel({ symbol, venueOrderId, name })}
      action={
        isEditable &&
        venueOrderId !== null && (
          <PanelButton
            title={t('terminal.edit')}
            about={name}
            busy={isUpdating}
            onPress={() => onEdit({ symbol, venueOrderId, isBuy })}
          />
        )
      }
    >
      <View style={styles.figures}>
        <Cell label={t('terminal.price')} value={priceText} />
        <Cell label={t('orderForm.amount')} value={qtyText} />
        <Cell label={t('terminal.filled')} value={filledText} />
        <Cell label={t('terminal.notional')} value={notionalText} isLast />
      </View>
    </OrderCard>
  );
});

const styles = StyleSheet.create({ figures: { flexDirection: 'row', gap: 8 } });
