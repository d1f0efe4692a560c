import type { ServerPositionRow } from '@contract/backend';
import type { Leverage } from '@contract/venue';
import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { marketName } from '@/lib/marketName';
import { fmtUsd } from '@/lib/numberFormat';
import { fmtPriceFor, pairLabel } from '@/lib/priceFormat';
import { dexOf } from '@/lib/venueCoin';
import type { LeverageWish } from '@/trade/settings/useSettingSheets';
import { Touchable } from '@/ui/controls/Touchable';
import { DexTag } from '@/ui/DexTag';
import { Cell } from '@/ui/figures/Cell';
import { SideBadge } from '@/ui/figures/SideBadge';
import { Tag } from '@/ui/figures/Tag';
import { DIM_OPACITY } from '@/ui/loading/Dimmed';
import { QText } from '@/ui/QText';
import { colors, qel } from '@/ui/tokens';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { PositionActionRow } from '../actions/PositionActionRow';
import type { PositionSheetTargets } from '../actions/sheetTargets';
import type { PositionShareSnapshot } from '../share/shareSnapshot';
import { LiveMarkCell } from './LiveMarkCell';
import { LivePnlHero } from './LivePnlHero';
import { positionCardFigures } from './positionCard';
import { sharedPosition } from './sharedPosition';

export interface PositionActions {
  onSelectSymbol: (symbol: string) => void;
  onLeverage: (target: LeverageWish) => void;
  onOpenSheet: PositionSheetTargets['open'];
  onShare: (snapshot: PositionShareSnapshot) => void;
}

interface TerminalPositionCardProps extends PositionActions {
  row: ServerPositionRow;
  isClosing: boolean;
  /** The venue's figures of this position. */
  venue?: VenuePositionMeta;
  /** They may have changed since. */
  isOld: boolean;
  /** Only for the market on screen. */
  setting?: Leverage;
  szDecimals?: number;
  maxLeverage?: number;
}

export const TerminalPositionCard = memo(function TerminalPositionCard({
  row,
  isClosing,
  venue,
  isOld,
  setting,
  szDecimals,
  maxLeverage,
  onSelectSymbol,
  onLeverage,
  onOpenSheet,
  onShare,
}: TerminalPositionCardProps) {
  const { t } = useTranslation('qel');
  const { id, symbol } = row;
  const pair = pairLabel(symbol);
  const dex = dexOf(symbol);
  const figures = positionCardFigures(row, venue, setting);
  const { coin, side, mark, isIsolated, leverage, liquidation } = figures;
  const isLong = side === 'long';
  const mode = isIsolated === null ? '' : t(isIsolated ? 'terminal.isolated' : 'terminal.cross');
  const price = (value: number) => fmtPriceFor(value, szDecimals);

  return (
    <View role="group" aria-label={pair} style={[styles.card, isClosing && styles.closing]}>
      <View style={styles.head}>
        <Touchable
          role="button"
          aria-label={pair}
          aria-valuetext={t(isLong ? 'terminal.long' : 'terminal.short')}
          onPress={() => onSelectSymbol(symbol)}
          hitSlop={8}
          style={styles.pair}
        >
          <SideBadge isLong={isLong} label={t(isLong ? 'terminal.long' : 'terminal.short')} />
          <QText size={15} weight="semi" numberOfLines={1}>
            {pair}
          </QText>
        </Touchable>
        <Tag text={t('terminal.perp')} />
        {dex && <DexTag dex={dex} />}
        <Tag text={isClosing ? t('terminal.closing') : `${mode} ${leverage}X`.trim()} />
        {!isClosing && (
          <Touchable
            role="button"
            aria-label={`${t('positionShare.open')} ${marketName(symbol)}`}
            onPress={() => onShare(sharedPosition(symbol, figures, szDecimals))}
            hitSlop={12}
            style={styles.share}
          >
            <Ionicons name="share-social-outline" size={16} color={qel.sub} />
          </Touchable>
        )}
      </View>
      <View style={isOld && styles.old}>
        <LivePnlHero
          coin={coin}
          polled={figures}
          margin={figures.marginPutIn}
          onPress={isClosing || !venue ? undefined : () => onOpenSheet('pnl', row)}
        />
      </View>
      <View style={[styles.line, isOld && styles.old]}>
        <Cell label={t('terminal.sizeUsd')} value={fmtUsd(figures.notional)} />
        <Cell
          label={t('terminal.marginUsdc')}
          value={fmtUsd(figures.margin)}
          action={
            isIsolated && !isClosing ? (
              <Touchable
                role="button"
                aria-label={`${t('sheets.adjustMargin')} ${marketName(symbol)}`}
                onPress={() => onOpenSheet('margin', row)}
                hitSlop={14}
                style={styles.adjust}
              >
                <QText size={12} weight="semi">
                  ±
                </QText>
              </Touchable>
            ) : undefined
          }
        />
        <Cell label={t('terminal.leverage')} value={`${leverage}x`} isLast />
      </View>
      <View style={[styles.line, isOld && styles.old]}>
        <Cell label={t('terminal.entryPriceUsdc')} value={price(figures.entry)} />
        <LiveMarkCell
          label={t('terminal.markPriceUsdc')}
          coin={coin}
          mark={mark}
          szDecimals={szDecimals}
        />
        <Cell
          label={t('terminal.liqPriceUsdc')}
          value={liquidation > 0 ? price(liquidation) : '—'}
          color={liquidation > 0 ? colors.margin.caution : undefined}
          isLast
        />
      </View>
      <PositionActionRow
        symbol={symbol}
        positionId={id}
        onLeverage={() =>
          onLeverage({
            symbol,
            current: leverage,
            max: maxLeverage,
            isCross: isIsolated === null ? null : !isIsolated,
          })
        }
        onTpsl={isClosing ? null : () => onOpenSheet('tpsl', row)}
        onClose={isClosing ? null : () => onOpenSheet('close', row)}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    gap: 10,
    paddingVertical: 12,
    borderBottomWidth: 1,
    borderBottomColor: qel.line,
  },
  closing: { opacity: 0.55 },
  old: { opacity: DIM_OPACITY },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  pair: { flexDirection: 'row', alignItems: 'center', gap: 8, flexShrink: 1 },
  share: { marginLeft: 'auto' },
  line: { flexDirection: 'row', gap: 8 },
  adjust: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 20,
    height: 16,
    borderRadius: 4,
    backgroundColor: qel.input,
  },
});
