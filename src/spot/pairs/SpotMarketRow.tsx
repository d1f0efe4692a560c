import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtCompactUsd } from '@/lib/numberFormat';
import { fmtPriceFor, fmtPriceUsdFor } from '@/lib/priceFormat';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import { useLiveSpotRow } from '@/markets/rows/useLiveRow';
import { ChangeChip } from '@/ui/ChangeChip';
import { Touchable } from '@/ui/controls/Touchable';
import { Tag } from '@/ui/figures/Tag';
import { DIM_OPACITY } from '@/ui/loading/Dimmed';
import { SKEL_ROW_H } from '@/ui/loading/skeleton';
import { QText } from '@/ui/QText';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { openSpotPair } from './openSpotPair';
import { spotPairName } from './spotMarkets';
import type { SpotRowView } from './spotRowViews';

interface SpotMarketRowProps {
  row: SpotRowView;
  onToggleFav: (index: number) => void;
  /** The list could not be read again. */
  stale?: boolean;
}

/** A pair in a list, at its live price. A tap opens it, a long press stars it. */
export const SpotMarketRow = memo(function SpotMarketRow({
  row,
  onToggleFav,
  stale = false,
}: SpotMarketRowProps) {
  const { t } = useTranslation('qel');
  const { price, change24hPct } = useLiveSpotRow(row);
  const { index, displayName, quoteSymbol, l1Name, szDecimals, dayNtlVlm } = row;
  const old = stale && styles.old;
  return (
    <Touchable
      role="button"
      aria-label={spotPairName(row)}
      onPress={() => openSpotPair(index)}
      onLongPress={() => onToggleFav(index)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <AssetLogo symbol={displayName} fallbackSymbol={l1Name} size={28} />
      <View style={styles.texts}>
        <View style={styles.names}>
          <QText size={15} weight="semi" numberOfLines={1} style={styles.name}>
            {displayName}
          </QText>
          {row.isFavorite && (
            <Ionicons name="star" size={11} color={qel.accent} aria-label={t('sheets.favorites')} />
          )}
          <Tag text={t('markets.segSpot')} />
          <QText size={11} color={qel.sub}>
            /{quoteSymbol}
          </QText>
        </View>
        <View style={[styles.facts, old]}>
          <QText size={11} color={qel.sub} numberOfLines={1} style={styles.name}>
            {tokenText(row)}
          </QText>
          <QText size={11} color={qel.sub} numberOfLines={1} style={styles.volume}>
            {` | ${fmtCompactUsd(dayNtlVlm).replace('$', '')}`}
          </QText>
        </View>
      </View>
      <View style={spotColumns.price}>
        <QText size={15} weight="med" numberOfLines={1}>
          {price > 0 ? fmtPriceFor(price, szDecimals, 'spot') : '—'}
        </QText>
        <QText size={11} color={qel.sub} numberOfLines={1}>
          {price > 0 ? fmtPriceUsdFor(price, szDecimals, 'spot') : '—'}
        </QText>
      </View>
      <View style={[spotColumns.change, old]}>
        {change24hPct === null ? (
          <QText size={13} color={qel.sub}>
            —
          </QText>
        ) : (
          <ChangeChip pct={change24hPct} width={78} height={30} />
        )}
      </View>
    </Touchable>
  );
});

/** Under which names the venue knows the token. */
function tokenText({ displayName, l1Name, fullName }: SpotRowView): string {
  if (displayName === l1Name) return fullName ?? l1Name;
  return fullName ? `${l1Name} · ${fullName}` : l1Name;
}

/** Shared with the heads above them. */
export const spotColumns = StyleSheet.create({
  price: { width: 104, marginRight: 12, alignItems: 'flex-end' },
  change: { minWidth: 78, alignItems: 'flex-end' },
});

const styles = StyleSheet.create({
  row: {
    height: SKEL_ROW_H.market,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
  },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: 2 },
  // What finds no room beside the name wraps out of sight: the name itself is cut last.
  names: {
    height: textLineHeight(15),
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'flex-start',
    columnGap: 4,
    rowGap: 8,
    overflow: 'hidden',
  },
  facts: { flexDirection: 'row' },
  volume: { flexShrink: 0 },
  name: { flexShrink: 1 },
  old: { opacity: DIM_OPACITY },
});
