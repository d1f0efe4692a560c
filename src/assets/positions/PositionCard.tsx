import type { ServerPositionRow } from '@contract/backend';
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtPriceFor, pairLabel } from '@/lib/priceFormat';
import { dexOf, hlCoin } from '@/lib/venueCoin';
import { figureText, fmtUsdc } from '@/portfolio/figureText';
import { markOf } from '@/portfolio/livePnl';
import { PositionActionRow } from '@/positions/actions/PositionActionRow';
import type { PositionSheetTargets } from '@/positions/actions/sheetTargets';
import { LiveMarkCell } from '@/positions/card/LiveMarkCell';
import { Touchable } from '@/ui/controls/Touchable';
import { DexTag } from '@/ui/DexTag';
import { Cell } from '@/ui/figures/Cell';
import { SideBadge } from '@/ui/figures/SideBadge';
import { Tag } from '@/ui/figures/Tag';
import { DIM_OPACITY } from '@/ui/loading/Dimmed';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { VenuePositionMeta } from '@/venue/account/positions';
import type { CardFigures } from './cardFigures';
import { PositionPnl } from './PositionPnl';

/** From here on, in percent, the margin is short. */
const HIGH_MARGIN_RATIO = 50;

interface PositionCardProps {
  position: ServerPositionRow;
  venue: VenuePositionMeta | undefined;
  figures: CardFigures;
  /** They may have changed since. */
  isOld: boolean;
  /** "TP 110000 · SL 90000"; null without stops. */
  stops: string | null;
  szDecimals: number | undefined;
  /** The Trade tab has its market. */
  isListed: boolean;
  hidden: boolean;
  /** What its sheets act on; null while nothing can be done. */
  row: ServerPositionRow | null;
  canSetStops: boolean;
  /** Until then a tap was meant for the card that stood in this place. */
  isSettled: () => boolean;
  onOpenSheet: PositionSheetTargets['open'];
  /** With what the card shows. */
  onLeverage: (leverage: number) => void;
}

/** An open position among the user's assets. Only what follows its mark price moves with it. */
export function PositionCard({
  position,
  venue,
  figures,
  isOld,
  stops,
  szDecimals,
  isListed,
  hidden,
  row,
  canSetStops,
  isSettled,
  onOpenSheet,
  onLeverage,
}: PositionCardProps) {
  const { t } = useTranslation('qel');
  const { symbol } = position;
  const { isLong, notional, margin, marginRatio, leverage, entryPx, liquidationPx } = figures;
  const pair = pairLabel(symbol);
  const dex = dexOf(symbol);
  const options = { hidden, estLabel: t('assets.estSuffix') };
  const price = (value: number) => fmtPriceFor(value, szDecimals);
  const lev = Math.round(leverage) || 1;
  const settled = (act: () => void) => () => {
    if (isSettled()) act();
  };

  return (
    <View role="group" aria-label={pair} style={styles.card}>
      <Touchable
        role={isListed ? 'button' : undefined}
        aria-label={isListed ? t('assets.openTrading', { symbol: pair }) : undefined}
        aria-valuetext={isListed ? t(isLong ? 'terminal.long' : 'terminal.short') : undefined}
        disabled={!isListed}
        onPress={settled(() => router.navigate({ pathname: '/qfutures', params: { symbol } }))}
        hitSlop={8}
        style={styles.head}
      >
        <SideBadge isLong={isLong} label={t(isLong ? 'terminal.long' : 'terminal.short')} />
        <QText size={15} weight="semi" numberOfLines={1} style={styles.name}>
          {pair}
        </QText>
        <Tag text={t('assets.perp')} />
        {dex && <DexTag dex={dex} />}
        <Tag
          text={
            venue
              ? t(venue.isolated ? 'assets.isolatedLev' : 'assets.crossLev', { lev })
              : `${lev}x`
          }
        />
      </Touchable>
      <View style={isOld && styles.old}>
        <PositionPnl
          coin={hlCoin(symbol)}
          venue={venue}
          margin={margin}
          hidden={hidden}
          onPress={row && !hidden ? settled(() => onOpenSheet('pnl', row)) : undefined}
        />
      </View>
      <View style={[styles.line, isOld && styles.old]}>
        <Cell label={t('assets.sizeUsdc')} value={figureText(notional, fmtUsdc, options)} />
        <Cell label={t('assets.marginUsdc')} value={figureText(margin, fmtUsdc, options)} />
        <Cell
          label={t('assets.marginRatio')}
          value={figureText(marginRatio, (ratio) => `${ratio.toFixed(2)}%`, options)}
          color={hidden || !marginRatio ? undefined : ratioColor(marginRatio.value)}
          isLast
        />
      </View>
      <View style={[styles.line, isOld && styles.old]}>
        <Cell label={t('assets.entryPriceUsdc')} value={price(entryPx)} />
        <LiveMarkCell
          label={t('assets.markPriceUsdc')}
          coin={hlCoin(symbol)}
          mark={(venue && markOf(venue)) || Number(position.markPrice)}
          szDecimals={szDecimals}
        />
        <Cell
          label={t('assets.liqPriceUsdc')}
          value={liquidationPx === null ? '—' : price(liquidationPx)}
          isLast
        />
      </View>
      {stops && (
        <QText size={11} color={qel.sub} numberOfLines={1}>
          {stops}
        </QText>
      )}
      <PositionActionRow
        symbol={symbol}
        positionId={row?.id ?? symbol}
        onLeverage={settled(() => onLeverage(lev))}
        onTpsl={row && canSetStops ? settled(() => onOpenSheet('tpsl', row)) : null}
        onClose={row && settled(() => onOpenSheet('close', row))}
        dimUnavailable
      />
    </View>
  );
}

const ratioColor = (ratio: number) => (ratio < HIGH_MARGIN_RATIO ? qel.up : qel.down);

const styles = StyleSheet.create({
  card: { gap: 10, paddingVertical: 12, borderBottomWidth: 1, borderBottomColor: qel.line },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6, alignSelf: 'flex-start' },
  name: { flexShrink: 1 },
  line: { flexDirection: 'row', gap: 8 },
  old: { opacity: DIM_OPACITY },
});
