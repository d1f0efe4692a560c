import { lazy, Suspense, useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { pairLabel, splitSymbol } from '@/lib/priceFormat';
import { DexTag } from '@/ui/DexTag';
import { Tag } from '@/ui/figures/Tag';
import { TitleButton } from './TitleButton';
import { useLatePicker } from './useLatePicker';

const loadPicker = () => import('./LivePairPicker');
const LivePairPicker = lazy(async () => ({ default: (await loadPicker()).LivePairPicker }));

interface PairTitleProps {
  symbol: string;
  size?: number;
  /** Each higher number opens the picker once, as a link may ask for. */
  pickerAsks?: number;
  onSelect: (symbol: string) => void;
  /** Told of a market that will probably be chosen next. */
  onAhead?: (symbol: string) => void;
}

/** The market that a screen shows. A tap on it opens the list of all others. */
export function PairTitle({
  symbol,
  size = 17,
  pickerAsks = 0,
  onSelect,
  onAhead,
}: PairTitleProps) {
  const { t } = useTranslation('qel');
  const { dex } = splitSymbol(symbol);
  const { isOpen, open, close } = useLatePicker(loadPicker);
  useEffect(() => {
    if (pickerAsks > 0) open();
  }, [pickerAsks, open]);

  return (
    <TitleButton
      title={pairLabel(symbol)}
      size={size}
      tags={
        <>
          <Tag text={t('markets.perp')} />
          {dex && <DexTag dex={dex} />}
        </>
      }
      onPress={open}
    >
      {isOpen !== null && (
        <Suspense fallback={null}>
          <LivePairPicker
            open={isOpen}
            current={symbol}
            onClose={close}
            onAhead={onAhead}
            onSelect={(chosen) => {
              close();
              if (chosen !== symbol) onSelect(chosen);
            }}
          />
        </Suspense>
      )}
    </TitleButton>
  );
}
