import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtNum, fmtPct } from '@/lib/numberFormat';
import { fmtPriceFor, pairLabel, splitSymbol } from '@/lib/priceFormat';
import { fmtDateTime, fmtLasting } from '@/lib/timeFormat';
import { dexOf } from '@/lib/venueCoin';
import { tradeRoi, type TradeEpisode } from '@/portfolio/fills/tradeEpisodes';
import { fmtCardPnl } from '@/positions/share/shareSnapshot';
import { changeColor } from '@/ui/changeColor';
import { Touchable } from '@/ui/controls/Touchable';
import { DexTag } from '@/ui/DexTag';
import { FieldRow } from '@/ui/figures/FieldRow';
import { SideBadge } from '@/ui/figures/SideBadge';
import { Tag } from '@/ui/figures/Tag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { GridCell } from './GridCell';
import type { PositionTip } from './PositionTipSheet';

interface PositionHistoryCardProps {
  position: TradeEpisode;
  /** Null where the backend does not remember it. */
  leverage: number | null;
  onTip: (tip: PositionTip) => void;
  onShare: (position: TradeEpisode, leverage: number | null) => void;
}

const SIZE_DECIMALS = 5;

export const PositionHistoryCard = memo(function PositionHistoryCard({
  position,
  leverage,
  onTip,
  onShare,
}: PositionHistoryCardProps) {
  const { t } = useTranslation('qel');
  const { coin, side, openedMs, closedMs, liquidated, avgEntryPx, avgClosePx } = position;
  const { base } = splitSymbol(coin);
  const realized = Number(position.realized);
  const roi = tradeRoi(position, leverage);
  const tone = changeColor(realized);
  const tip = (figure: PositionTip['figure']) => () => onTip({ figure, coin });
  const price = (value: string | null) => fmtPriceFor(Number(value ?? NaN));
  const isLong = side === 'long';
  const dex = dexOf(coin);
  return (
    <View
      role="group"
      aria-label={`${pairLabel(coin)} ${fmtDateTime(closedMs)}`}
      style={styles.card}
    >
      <View style={styles.head}>
        <SideBadge isLong={isLong} label={t(isLong ? 'trades.long' : 'trades.short')} />
        <QText size={15} weight="semi" numberOfLines={1} style={styles.pair}>
          {pairLabel(coin)}
        </QText>
        <Tag text={t('trades.perp')} />
        {dex && <DexTag dex={dex} />}
        {leverage !== null && <Tag text={`${Math.round(leverage)}X`} />}
        <View style={styles.space} />
        <QText size={12} weight="med" color={liquidated ? qel.down : qel.text}>
          {t(liquidated ? 'trades.liquidated' : 'trades.closed')}
        </QText>
        <Touchable
          role="button"
          aria-label={t('positionShare.open')}
          hitSlop={12}
          onPress={() => onShare(position, leverage)}
        >
          <Ionicons name="share-outline" size={16} color={qel.sub} />
        </Touchable>
      </View>
      <View style={styles.figures}>
        <GridCell
          label={t('trades.realizedPnlUsdc')}
          value={fmtCardPnl(realized)}
          color={tone}
          onTip={tip('realizedPnl')}
        />
        <GridCell
          label={t('trades.roi')}
          value={Number.isFinite(roi) ? fmtPct(roi) : '--'}
          color={Number.isFinite(roi) ? tone : undefined}
          onTip={tip('roi')}
        />
        <GridCell
          label={t('trades.closedVol', { coin: base })}
          value={fmtNum(position.closedVol, SIZE_DECIMALS)}
          isLast
        />
      </View>
      <View style={styles.figures}>
        <GridCell
          label={t('trades.avgEntryPrice')}
          value={price(avgEntryPx)}
          onTip={tip('avgEntry')}
        />
        <GridCell label={t('trades.avgClosePrice')} value={price(avgClosePx)} />
        <GridCell
          label={t('trades.maxOi', { coin: base })}
          value={fmtNum(position.maxSz, SIZE_DECIMALS)}
          onTip={tip('maxOi')}
          isLast
        />
      </View>
      <FieldRow name={t('trades.opened')} value={fmtDateTime(openedMs)} color={qel.sub} />
      <FieldRow
        name={t('trades.lastingLabel', { d: fmtLasting(closedMs - openedMs) })}
        value={fmtDateTime(closedMs)}
        color={qel.sub}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  card: { gap: 8, paddingVertical: 12, borderBottomWidth: 1, borderBottomColor: qel.line },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  pair: { flexShrink: 1 },
  space: { flex: 1 },
  figures: { flexDirection: 'row', gap: 8 },
});
