import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { fmtCompact } from '@/lib/numberFormat';
import { fmtPriceFor, splitSymbol } from '@/lib/priceFormat';
import { usePressAhead } from '@/ui/controls/usePressAhead';
import { DexTag } from '@/ui/DexTag';
import { Tag } from '@/ui/figures/Tag';
import type { AssetRow } from '../rows/assetRow';
import { useLiveAssetRow } from '../rows/useLiveRow';
import { PickerLine } from './PickerLine';

interface PerpLineProps {
  listed: AssetRow;
  isCurrent: boolean;
  /** The list could not be read again. */
  isStale: boolean;
  onPick: (symbol: string) => void;
  /** Told while a finger still rests on the market. */
  onAhead?: (symbol: string) => void;
}

/** A perpetual market in its picker. */
export const PerpLine = memo(function PerpLine({
  listed,
  isCurrent,
  isStale,
  onPick,
  onAhead,
}: PerpLineProps) {
  const { t } = useTranslation('qel');
  const { symbol, name, dex, volume, szDecimals, price, change24hPct } = useLiveAssetRow(listed);
  const touch = usePressAhead(() => isCurrent || onAhead?.(symbol));
  return (
    <PickerLine
      watchKey={symbol}
      logo={symbol}
      name={splitSymbol(symbol).base}
      quote="USDC"
      tags={
        <>
          <Tag text={t('sheets.perp')} />
          {dex && <DexTag dex={dex} />}
        </>
      }
      detail={`${splitSymbol(name).base} | ${fmtCompact(volume ?? NaN)}`}
      isDetailOld={isStale}
      price={fmtPriceFor(price, szDecimals)}
      change={change24hPct}
      isCurrent={isCurrent}
      {...touch}
      onPress={() => onPick(symbol)}
    />
  );
});
