import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { orderTypeWord } from '@/i18n/orderTypeWord';
import { fmtNum } from '@/lib/numberFormat';
import { fmtDateTime } from '@/lib/timeFormat';
import { qel } from '@/ui/tokens';
import type { OrderRow } from '../orders/orderRows';
import type { CoinNames } from '../trades/coinNames';
import { DetailRow } from './DetailRow';

interface OrderFactsProps {
  order: OrderRow;
  names: CoinNames;
}

/** What was ordered. */
export function OrderFacts({ order, names }: OrderFactsProps) {
  const { t } = useTranslation('qel');
  const { oid, side, origSz, filledSz, avgPx, limitPx, triggerPx, reduceOnly } = order;
  const isBuy = side === 'buy';
  const price = (value: number) => fmtNum(value, names.priceDecimals);
  const size = (value: number) => fmtNum(value, names.sizeDecimals);
  return (
    <View>
      <DetailRow name={t('trades.orderNo')} value={String(oid)} canCopy />
      <DetailRow
        name={t('trades.type')}
        value={`${orderTypeWord(order.type, t)} / ${t(isBuy ? 'trades.buy' : 'trades.sell')}`}
        color={isBuy ? qel.up : qel.down}
      />
      <DetailRow
        name={t('trades.amountFilledWithBase', { base: names.base })}
        value={`${size(origSz)} / ${size(filledSz)}`}
      />
      <DetailRow
        name={t('trades.avgPrice')}
        value={`${price(avgPx ?? NaN)} / ${limitPx === null ? t('trades.market') : price(limitPx)}`}
      />
      {triggerPx !== null && (
        <DetailRow name={t('trades.triggerPriceMark')} value={price(triggerPx)} />
      )}
      {reduceOnly && <DetailRow name={t('trades.reduceOnly')} value={t('trades.true')} />}
    </View>
  );
}

export function OrderTimes({ order }: Pick<OrderFactsProps, 'order'>) {
  const { t } = useTranslation('qel');
  return (
    <View>
      <DetailRow name={t('trades.timeCreated')} value={fmtDateTime(order.createdMs)} />
      <DetailRow name={t('trades.timeUpdated')} value={fmtDateTime(order.updatedMs)} />
    </View>
  );
}
