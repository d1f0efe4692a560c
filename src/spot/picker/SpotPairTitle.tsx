import { lazy, Suspense } from 'react';
import { useTranslation } from 'react-i18next';
import { TitleButton } from '@/markets/picker/TitleButton';
import { useLatePicker } from '@/markets/picker/useLatePicker';
import { Tag } from '@/ui/figures/Tag';
import { spotPairName, type SpotMarket } from '../pairs/spotMarkets';

const loadPicker = () => import('./SpotPairPicker');
const SpotPairPicker = lazy(async () => ({ default: (await loadPicker()).SpotPairPicker }));

interface SpotPairTitleProps {
  market: SpotMarket;
  /** Among which it can be changed. */
  markets: readonly SpotMarket[];
  size?: number;
  /** Told the index of another pair. */
  onSelect: (index: number) => void;
}

/** The pair that a screen shows. A tap on it opens the list of all others. */
export function SpotPairTitle({ market, markets, size = 17, onSelect }: SpotPairTitleProps) {
  const { t } = useTranslation('qel');
  const { isOpen, open, close } = useLatePicker(loadPicker);
  return (
    <TitleButton
      title={spotPairName(market)}
      size={size}
      tags={<Tag text={t('markets.segSpot')} />}
      onPress={open}
    >
      {isOpen !== null && (
        <Suspense fallback={null}>
          <SpotPairPicker
            open={isOpen}
            current={market.index}
            markets={markets}
            onClose={close}
            onSelect={(chosen) => {
              close();
              if (chosen !== market.index) onSelect(chosen);
            }}
          />
        </Suspense>
      )}
    </TitleButton>
  );
}
