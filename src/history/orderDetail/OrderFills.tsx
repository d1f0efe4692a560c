import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtNum } from '@/lib/numberFormat';
import { fmtDateTime } from '@/lib/timeFormat';
import { gainColor } from '@/ui/changeColor';
import { ExplorerLink } from '@/ui/figures/ExplorerLink';
import { hasContent, type LoadPhaseState } from '@/ui/loading/loadPhase';
import { Skel } from '@/ui/loading/Skel';
import { StateSlot } from '@/ui/loading/StateSlot';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { fillKey, type UserFill } from '@/venue/history/fills';
import type { OrderRow } from '../orders/orderRows';
import { spotFeeUnit, type CoinNames } from '../trades/coinNames';
import { fmtRealized } from '../trades/fmtRealized';
import { DetailRow } from './DetailRow';
import { hasFilled } from './orderDetail';

interface OrderFillsProps {
  order: OrderRow;
  names: CoinNames;
  /** The latest first. */
  fills: readonly UserFill[];
  load: LoadPhaseState<UserFill[]>;
}

const DECIMALS = 8;
const SKELETON_HEIGHT = 265;
const FAILED_HEIGHT = 44;

export function OrderFills({ order, names, fills, load }: OrderFillsProps) {
  const { t } = useTranslation('qel');
  const { phase, retry, retrying } = load;
  return (
    <View style={styles.fills}>
      <QText size={15} weight="semi">
        {t('trades.tradeDetails')}
      </QText>
      {hasContent(phase) ? (
        <>
          {fills.map((fill) => (
            <FillFacts key={fillKey(fill)} fill={fill} names={names} />
          ))}
          {fills.length === 0 && !hasFilled(order) && (
            <QText size={13} color={qel.sub}>
              {t('trades.noFillsForOrder')}
            </QText>
          )}
          <QText size={12} color={qel.muted} style={styles.end}>
            {t('trades.noMoreData')}
          </QText>
        </>
      ) : (
        <StateSlot
          phase={phase}
          onRetry={retry}
          retrying={retrying}
          minHeight={phase === 'failed' && !retrying ? FAILED_HEIGHT : SKELETON_HEIGHT}
          gutter={0}
        >
          <Skel.List count={7} variant="kv" />
        </StateSlot>
      )}
    </View>
  );
}

function FillFacts({ fill, names }: { fill: UserFill; names: CoinNames }) {
  const { t } = useTranslation('qel');
  const { time, px, sz, closedPnl, fee, builderFee, crossed, hash } = fill;
  const unit = spotFeeUnit(fill.feeToken, names.market);
  const feeText = (amount: number) => `${fmtNum(amount, DECIMALS)} ${unit}`;
  return (
    <View style={styles.fill}>
      <DetailRow name={t('trades.date')} value={fmtDateTime(time)} />
      <DetailRow
        name={t('trades.quantity')}
        value={`${fmtNum(sz, names.sizeDecimals)} ${names.base}`}
      />
      <DetailRow name={t('trades.price')} value={fmtNum(px, names.priceDecimals)} />
      <DetailRow
        name={t('trades.realizedPnl')}
        value={fmtRealized(closedPnl, DECIMALS)}
        color={gainColor(closedPnl)}
      />
      <DetailRow name={t('trades.venueFee')} value={feeText(fee - builderFee)} />
      <DetailRow name={t('trades.vorloFee')} value={feeText(builderFee)} />
      <DetailRow
        name={t('trades.role')}
        value={t(crossed ? 'account:feeRate.taker' : 'account:feeRate.maker')}
      />
      <ExplorerLink kind="hl" hash={hash} />
    </View>
  );
}

const styles = StyleSheet.create({
  fills: { gap: 8 },
  fill: { paddingBottom: 12, borderBottomWidth: 1, borderBottomColor: qel.line },
  end: { textAlign: 'center', paddingVertical: 12 },
});
