import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { fmtCompactUsd, fmtFunding, fmtPct, fmtUsd } from '@/lib/numberFormat';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import type { AssetRow } from '@/markets/rows/assetRow';
import { useLiveAssetRow } from '@/markets/rows/useLiveRow';
import { Text } from '@/ui/Text';
import { colors, fonts, radii, spacing, tint, tintOpacity } from '@/ui/tokens';
import { pnlColor } from '../../cards/PnLText';
import { ListRow } from '../../kit/ListRow';
import { fmtCoinPrice } from '../../prices/coinPrice';
import { tableStyles } from './tableColumns';

interface AssetRowLineProps {
  row: AssetRow;
  onOpen: (symbol: string) => void;
}

/** A market in the table, at its live price. */
export const AssetRowLine = memo(function AssetRowLine({ row, onOpen }: AssetRowLineProps) {
  const { symbol, szDecimals, price, change24hPct, ...figures } = useLiveAssetRow(row);
  const { isFavorite, maxLeverage, volume, openInterest, fundingRate } = figures;
  return (
    <ListRow
      aria-label={symbol}
      onPress={() => onOpen(symbol)}
      style={[tableStyles.row, styles.row]}
    >
      <View style={[tableStyles.asset, styles.asset]}>
        <AssetLogo symbol={symbol} size={40} />
        <View style={styles.names}>
          <View style={styles.name}>
            {isFavorite && <Ionicons name="star" size={11} color={colors.margin.caution} />}
            <Text variant="monoLabel" numberOfLines={2} style={[styles.strong, styles.symbol]}>
              {breakable(symbol)}
            </Text>
          </View>
          {!!maxLeverage && <Chip text={`${maxLeverage}x`} color={colors.text.secondary} />}
        </View>
      </View>
      <View style={[tableStyles.volume, styles.figures]}>
        <Text variant="monoLabel" numberOfLines={1} style={styles.strong}>
          {fmtCompactUsd(volume)}
        </Text>
        <Text variant="monoCaption" numberOfLines={1}>
          {fmtCompactUsd(openInterest)}
        </Text>
      </View>
      <View style={[tableStyles.funding, styles.figures]}>
        <Text
          variant="monoCaption"
          numberOfLines={1}
          color={fundingRate === undefined ? undefined : colors.pnl.profit}
        >
          {fmtFunding(fundingRate)}
        </Text>
      </View>
      <View style={[tableStyles.price, styles.figures]}>
        <Text variant="monoLabel" numberOfLines={1} style={[styles.strong, styles.close]}>
          {price >= WHOLE_FROM_USD ? fmtUsd(price, 0) : fmtCoinPrice(price, szDecimals)}
        </Text>
        <Chip text={fmtPct(change24hPct)} color={pnlColor(change24hPct)} />
      </View>
    </ListRow>
  );
});

const Chip = ({ text, color }: { text: string; color: string }) => (
  <View style={[styles.chip, { backgroundColor: tint(color, tintOpacity.chip) }]}>
    <Text variant="monoCaption" numberOfLines={1} color={color}>
      {text}
    </Text>
  </View>
);

/** The name of a builder's market goes on in the next line after that of its exchange. */
const breakable = (symbol: string) => symbol.replace(':', ':\u200b');

/** From here on nobody needs the cents. */
const WHOLE_FROM_USD = 1000;

const styles = StyleSheet.create({
  row: { minHeight: 60, paddingVertical: spacing.sm },
  asset: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  names: { flex: 1, alignItems: 'flex-start', gap: 3 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  symbol: { flexShrink: 1 },
  strong: { fontFamily: fonts.mono.semibold, color: colors.text.primary },
  // Six decimals have to fit on a small phone.
  close: { letterSpacing: -0.3 },
  figures: { alignItems: 'flex-end', gap: 3 },
  chip: { paddingHorizontal: spacing.xs, paddingVertical: 2, borderRadius: radii.button / 2 },
});
