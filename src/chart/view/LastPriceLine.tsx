import { fmtPrice } from '@/lib/priceFormat';
import { qel } from '@/ui/tokens';
import { LevelLine } from './LevelLine';
import { PriceTag } from './PriceTag';
import { LAST_TAG_HEIGHT_PX } from './useChartPlaces';

interface LastPriceLineProps {
  price: number;
  y: number;
  width: number;
  decimals: number;
  /** The newest candle has risen. */
  isUp: boolean;
}

/** Of all that is drawn, this alone changes with a trade. */
export function LastPriceLine({ price, y, width, decimals, isUp }: LastPriceLineProps) {
  return (
    <>
      <LevelLine y={y} width={width} color={isUp ? qel.up : qel.down} dash="3,3" />
      <PriceTag
        y={y}
        text={fmtPrice(price, decimals)}
        color={qel.text}
        frame={qel.text}
        size={11}
        height={LAST_TAG_HEIGHT_PX}
      />
    </>
  );
}
