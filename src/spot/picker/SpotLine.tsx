import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { fmtCompact } from '@/lib/numberFormat';
import { fmtPriceFor } from '@/lib/priceFormat';
import { PickerLine } from '@/markets/picker/PickerLine';
import { useLiveSpotRow } from '@/markets/rows/useLiveRow';
import { Tag } from '@/ui/figures/Tag';
import { spotFavoriteKey, type SpotMarket } from '../pairs/spotMarkets';
import { tokenText } from '../pairs/tokenText';

interface SpotLineProps {
  listed: SpotMarket;
  isCurrent: boolean;
  onPick: (index: number) => void;
}

/** A spot pair in its picker. */
export const SpotLine = memo(function SpotLine({ listed, isCurrent, onPick }: SpotLineProps) {
  const { t } = useTranslation('qel');
  const { index, displayName, logo, quoteSymbol, szDecimals, dayNtlVlm } = listed;
  const { price, change24hPct } = useLiveSpotRow({
    ...listed,
    price: listed.midPx ?? listed.markPx,
  });
  return (
    <PickerLine
      watchKey={spotFavoriteKey(index)}
      logo={logo}
      name={displayName}
      quote={quoteSymbol}
      tags={<Tag text={t('markets.segSpot')} />}
      detail={`${tokenText(listed)} | ${fmtCompact(dayNtlVlm)}`}
      price={price > 0 ? fmtPriceFor(price, szDecimals, 'spot') : '—'}
      change={change24hPct}
      isCurrent={isCurrent}
      onPress={() => onPick(index)}
    />
  );
});
