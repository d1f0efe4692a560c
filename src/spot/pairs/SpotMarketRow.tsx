import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtCompact } from '@/lib/numberFormat';
import { fmtPriceFor, fmtPriceUsdFor } from '@/lib/priceFormat';
import { MarketLine } from '@/markets/rows/MarketLine';
import { useLiveSpotRow } from '@/markets/rows/useLiveRow';
import { ChangeChip } from '@/ui/ChangeChip';
import { usePressAhead } from '@/ui/controls/usePressAhead';
import { Tag } from '@/ui/figures/Tag';
import { DIM_OPACITY } from '@/ui/loading/Dimmed';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { preloadPair } from './dailyCandles';
import { openSpotPair } from './openSpotPair';
import type { SpotRowView } from './spotRowViews';
import { tokenText } from './tokenText';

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
  const { index, wireCoin, displayName, quoteSymbol, logo, szDecimals, dayNtlVlm } = row;
  const touch = usePressAhead(() => preloadPair(wireCoin));
  return (
    <MarketLine
      logo={logo}
      name={displayName}
      quote={quoteSymbol}
      isFavorite={row.isFavorite}
      tags={<Tag text={t('markets.segSpot')} />}
      about={tokenText(row)}
      volume={fmtCompact(dayNtlVlm)}
      price={price > 0 ? fmtPriceFor(price, szDecimals, 'spot') : '—'}
      priceUsd={price > 0 ? fmtPriceUsdFor(price, szDecimals, 'spot') : '—'}
      isOld={stale}
      {...touch}
      onPress={() => openSpotPair(index)}
      onLongPress={() => onToggleFav(index)}
    >
      <View style={stale && styles.old}>
        {change24hPct === null ? (
          <QText size={13} color={qel.sub}>
            —
          </QText>
        ) : (
          <ChangeChip pct={change24hPct} width={78} height={30} />
        )}
      </View>
    </MarketLine>
  );
});

const styles = StyleSheet.create({ old: { opacity: DIM_OPACITY } });
