import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtNum } from '@/lib/numberFormat';
import { gainColor } from '@/ui/changeColor';
import { ExplorerLink } from '@/ui/figures/ExplorerLink';
import { FieldRow } from '@/ui/figures/FieldRow';
import { Tag } from '@/ui/figures/Tag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { UserFill } from '@/venue/history/fills';
import { HistoryCard } from '../HistoryCard';
import { coinNames, spotFeeUnit, type SpotMarketsByIndex } from './coinNames';
import { fmtRealized } from './fmtRealized';

interface FillCardProps {
  fill: UserFill;
  spotMarkets: SpotMarketsByIndex;
}

const TOTAL_DECIMALS = 6;
const PNL_DECIMALS = 4;

/** One trade, of a perpetual or of a coin. */
export const FillCard = memo(function FillCard({ fill, spotMarkets }: FillCardProps) {
  const { t } = useTranslation('qel');
  const { coin, side, px, sz, time, fee, builderFee, closedPnl, crossed, hash } = fill;
  const names = coinNames(coin, spotMarkets);
  const { isSpot, market, base } = names;
  const isBuy = side === 'B';
  const unit = spotFeeUnit(fill.feeToken, market);
  const feeText = (value: number) => `${fmtNum(value, isSpot ? 8 : 6)} ${unit}`;
  return (
    <HistoryCard
      coin={coin}
      pair={names.pair}
      tag={t(isSpot ? 'markets.segSpot' : 'trades.perp')}
      at={time}
    >
      <View style={styles.line}>
        <QText size={12} weight="med" color={isBuy ? qel.up : qel.down}>
          {t(isBuy ? 'trades.buy' : 'trades.sell')} /{' '}
          {t(crossed ? 'account:feeRate.taker' : 'account:feeRate.maker')}
        </QText>
        {fill.liquidation && (
          <Tag text={t('trades.liquidated')} color={qel.down} background={qel.downBg} />
        )}
      </View>
      <FieldRow name={t('trades.price')} value={fmtNum(px, names.priceDecimals)} />
      <FieldRow
        name={isSpot ? t('trades.amountWithBase', { base }) : t('trades.quantity')}
        value={fmtNum(sz, names.sizeDecimals)}
      />
      {isSpot && (
        <FieldRow
          name={
            market ? t('trades.totalWithQuote', { quote: market.quoteSymbol }) : t('trades.total')
          }
          value={fmtNum(px * sz, TOTAL_DECIMALS)}
        />
      )}
      <FieldRow name={t('trades.venueFee')} value={feeText(fee - builderFee)} />
      <FieldRow name={t('trades.vorloFee')} value={feeText(builderFee)} />
      {!isSpot && closedPnl !== 0 && (
        <FieldRow
          name={t('trades.realizedPnl')}
          value={fmtRealized(closedPnl, PNL_DECIMALS)}
          color={gainColor(closedPnl)}
        />
      )}
      <ExplorerLink kind="hl" hash={hash} />
    </HistoryCard>
  );
});

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
