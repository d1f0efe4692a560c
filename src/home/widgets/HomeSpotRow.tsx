import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { fmtPriceFor, fmtPriceUsdFor } from '@/lib/priceFormat';
import { useLiveSpotRow } from '@/markets/rows/useLiveRow';
import { preloadPair } from '@/spot/pairs/dailyCandles';
import { openSpotPair } from '@/spot/pairs/openSpotPair';
import { spotPairName } from '@/spot/pairs/spotMarkets';
import type { SpotRowView } from '@/spot/pairs/spotRowViews';
import { ChangeChip } from '@/ui/ChangeChip';
import { usePressAhead } from '@/ui/controls/usePressAhead';
import { Tag } from '@/ui/figures/Tag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { HomeLine } from './HomeLine';

/** A spot pair on Home, at its live price. */
export const HomeSpotRow = memo(function HomeSpotRow({ row }: { row: SpotRowView }) {
  const { t } = useTranslation('qel');
  const { price, change24hPct } = useLiveSpotRow(row);
  const { index, wireCoin, displayName, logo, szDecimals } = row;
  const touch = usePressAhead(() => preloadPair(wireCoin));
  return (
    <HomeLine
      label={spotPairName(row)}
      logo={logo}
      name={displayName}
      tag={<Tag text={t('markets.segSpot')} />}
      price={price > 0 ? fmtPriceFor(price, szDecimals, 'spot') : '—'}
      priceUsd={price > 0 ? fmtPriceUsdFor(price, szDecimals, 'spot') : '—'}
      {...touch}
      onPress={() => openSpotPair(index)}
    >
      {change24hPct === null ? (
        <QText size={12} color={qel.sub}>
          —
        </QText>
      ) : (
        <ChangeChip pct={change24hPct} width={70} height={28} size={12} />
      )}
    </HomeLine>
  );
});
