import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { orderTypeWord } from '@/i18n/orderTypeWord';
import { fmtNum } from '@/lib/numberFormat';
import { FieldRow } from '@/ui/figures/FieldRow';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { HistoryCard } from '../HistoryCard';
import { coinNames, type SpotMarketsByIndex } from '../trades/coinNames';
import type { OrderRow } from './orderRows';
import { orderStatusWord, statusReasonKey } from './orderWords';

interface OrderCardProps {
  row: OrderRow;
  spotMarkets: SpotMarketsByIndex;
  /** Absent: there is no more to see. */
  onOpen?: (row: OrderRow) => void;
}

export const OrderCard = memo(function OrderCard({ row, spotMarkets, onOpen }: OrderCardProps) {
  const { t } = useTranslation('qel');
  const { pair, base, isSpot, priceDecimals, sizeDecimals } = coinNames(row.coin, spotMarkets);
  const isBuy = row.side === 'buy';
  const reason = statusReasonKey(row.status);
  const price = (value: number) => fmtNum(value, priceDecimals);
  const size = (value: number) => fmtNum(value, sizeDecimals);
  const kind = `${orderTypeWord(row.type, t)} / ${t(isBuy ? 'trades.buy' : 'trades.sell')}`;
  const filled = `${size(row.filledSz)} / ${size(row.origSz)}`;
  const status = orderStatusWord(row.status, t);
  return (
    <HistoryCard
      coin={row.coin}
      pair={pair}
      tag={t(isSpot ? 'markets.segSpot' : 'trades.perp')}
      at={row.updatedMs}
      onPress={onOpen && (() => onOpen(row))}
      summary={`${kind}, ${filled}, ${status}`}
    >
      <QText size={12} weight="med" color={isBuy ? qel.up : qel.down}>
        {kind}
      </QText>
      <FieldRow name={t('trades.amountWithBase', { base })} value={filled} wraps />
      {Number.isNaN(row.origSz) && row.remainingSz > 0 && (
        <FieldRow name={t('trades.remainingWithBase', { base })} value={size(row.remainingSz)} />
      )}
      <FieldRow
        name={t('trades.price')}
        value={`${price(row.avgPx ?? NaN)} / ${row.limitPx === null ? t('trades.market') : price(row.limitPx)}`}
      />
      {row.triggerPx !== null && (
        <FieldRow name={t('trades.triggerPriceMark')} value={price(row.triggerPx)} />
      )}
      {row.reduceOnly && <FieldRow name={t('trades.reduceOnly')} value={t('trades.true')} />}
      <FieldRow name={t('trades.status')} value={status} color={statusColor(row.status)} />
      {reason && <FieldRow name={t('trades.reason')} value={t(reason)} wraps />}
    </HistoryCard>
  );
});

function statusColor(status: string): string {
  if (status === 'filled') return qel.up;
  return /reject/i.test(status) ? qel.down : qel.text;
}
