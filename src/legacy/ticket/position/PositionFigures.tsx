import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtNum, fmtPct, shownChange } from '@/lib/numberFormat';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import { liqDistanceOf, marginHealthFromDistance } from '@/positions/previews/marginHealth';
import { Divider } from '@/ui/Divider';
import { Text } from '@/ui/Text';
import { colors, radii, spacing, tint, tintOpacity } from '@/ui/tokens';
import { MarginPill } from '../../cards/MarginPill';
import { PnLText, pnlColor } from '../../cards/PnLText';
import { DetailRow } from '../../kit/DetailRow';
import { fmtCoinLiq, fmtCoinPrice } from '../../prices/coinPrice';
import { useLivePnl } from './useLivePnl';
import type { ManagedPosition } from './useManagedPosition';

/** What a position is, and what it is worth. Alone in being drawn again with every price. */
export function PositionFigures({ position }: { position: ManagedPosition }) {
  const { t } = useTranslation('qel');
  const { row, figures, szDecimals } = position;
  const { symbol, copiedFrom, status } = row;
  const { side, leverage, size, margin, liquidation } = figures;
  const { mark, pnl } = useLivePnl(position);
  const prices = { status, markPrice: String(mark), liquidationPrice: String(liquidation) };
  const color = colors.side[side];
  return (
    <>
      <View style={styles.head}>
        <AssetLogo symbol={symbol} size={28} />
        <Text variant="heading" role="heading" numberOfLines={1} style={styles.symbol}>
          {symbol}
        </Text>
        <View style={[styles.side, { backgroundColor: tint(color, tintOpacity.chip) }]}>
          <Text variant="caption" color={color} numberOfLines={1}>
            {side.toUpperCase()} {fmtNum(leverage, 1)}x
          </Text>
        </View>
        <View style={styles.margin}>
          <MarginPill level={marginHealthFromDistance(liqDistanceOf(prices))} />
        </View>
      </View>
      {copiedFrom && (
        <Text variant="caption" aria-label={`Copying ${copiedFrom}`}>
          {t('manage.copying')}{' '}
          <Text variant="caption" color={colors.accent.paper}>
            {copiedFrom}
          </Text>
        </Text>
      )}
      <DetailRow name={t('manage.unrealizedPnl')}>
        <PnLText value={pnl} size="heading" />
        <Text variant="mono" color={pnlColor(pnl)}>
          {fmtPct(margin > 0 ? shownChange((pnl / margin) * 100) : 0)}
        </Text>
      </DetailRow>
      <Divider />
      <DetailRow name={t('manage.size')} value={`${fmtNum(size, 6)} ${symbol}`} />
      <DetailRow name={t('manage.mark')} value={fmtCoinPrice(mark, szDecimals)} />
      <DetailRow
        name={t('manage.liquidationPrice')}
        value={fmtCoinLiq(liquidation, szDecimals)}
        color={colors.margin.caution}
      />
    </>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  symbol: { flexShrink: 1 },
  side: {
    flexShrink: 0,
    paddingHorizontal: spacing.sm,
    paddingVertical: 3,
    borderRadius: radii.pill,
  },
  margin: { marginLeft: 'auto' },
});
