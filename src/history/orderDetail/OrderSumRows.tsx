import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { fmtNum } from '@/lib/numberFormat';
import { gainColor } from '@/ui/changeColor';
import { Divider } from '@/ui/Divider';
import { drawnPhase, hasContent, type LoadPhaseState } from '@/ui/loading/loadPhase';
import type { UserFill } from '@/venue/history/fills';
import type { OrderRow } from '../orders/orderRows';
import { fmtRealized } from '../trades/fmtRealized';
import { DetailRow } from './DetailRow';
import { orderSums } from './orderDetail';

interface OrderSumRowsProps {
  order: OrderRow;
  fills: readonly UserFill[];
  load: LoadPhaseState<UserFill[]>;
}

const DECIMALS = 8;

/** What the order has cost and brought in all. */
export function OrderSumRows({ order, fills, load }: OrderSumRowsProps) {
  const { t } = useTranslation('qel');
  const phase = drawnPhase(load);
  const sums = hasContent(load.phase) ? orderSums(order, fills) : null;
  const unknown = hasContent(load.phase) || phase === 'failed' ? '—' : '';
  const isPending = phase === 'placeholder';
  const fee = (amount: number | undefined) =>
    sums ? `${fmtNum(amount, DECIMALS)} ${sums.feeToken}` : unknown;
  return (
    <View>
      <Divider />
      <DetailRow name={t('trades.venueFee')} value={fee(sums?.venueFee)} isPending={isPending} />
      <DetailRow name={t('trades.vorloFee')} value={fee(sums?.builderFee)} isPending={isPending} />
      <DetailRow
        name={t('trades.realizedPnl')}
        value={sums ? fmtRealized(sums.closedPnl, DECIMALS) : unknown}
        color={gainColor(sums?.closedPnl ?? 0)}
        isPending={isPending}
      />
    </View>
  );
}
