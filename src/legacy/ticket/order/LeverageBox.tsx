import { View } from 'react-native';
import { fmtNum } from '@/lib/numberFormat';
import { Text } from '@/ui/Text';
import { colors } from '@/ui/tokens';
import { DetailRow } from '../../kit/DetailRow';
import { fmtCoinPrice } from '../../prices/coinPrice';
import { estimateWithinBand, liqDistanceFrac } from '../ticketMaths';
import { Slider } from './Slider';

interface LeverageBoxProps {
  leverage: number;
  maxLeverage: number;
  color: string;
  entry: number;
  /** The estimate; NaN while it cannot be told. */
  liquidation: number;
  /** What the backend reckons with, once it has said so. */
  quotedLiquidation?: number;
  szDecimals?: number;
  onChange: (leverage: number) => void;
  onDragging: (isDragging: boolean) => void;
}

export function LeverageBox({
  leverage,
  maxLeverage,
  color,
  entry,
  liquidation,
  quotedLiquidation,
  szDecimals,
  onChange,
  onDragging,
}: LeverageBoxProps) {
  const estimate = fmtCoinPrice(liquidation, szDecimals);
  const distance = fmtNum(liqDistanceFrac(entry, liquidation) * 100, 1);
  // Without leverage a long cannot be liquidated, and its quote names no price.
  const hasMoved =
    quotedLiquidation !== undefined &&
    quotedLiquidation > 0 &&
    !estimateWithinBand(liquidation, quotedLiquidation);
  return (
    <View>
      <DetailRow name="Leverage" value={`${leverage}x`} />
      <Slider
        value={leverage}
        min={1}
        max={maxLeverage}
        color={color}
        onChange={onChange}
        onDragging={onDragging}
        accessibilityLabel={`Leverage ${leverage}x, liquidation estimate ${estimate}`}
      />
      <DetailRow
        name="Liquidation"
        value={`${estimate} · ${distance}% away`}
        color={colors.margin.caution}
      />
      <Text variant="caption">estimated</Text>
      {hasMoved && (
        <Text variant="caption" color={colors.margin.caution}>
          Quote moved: quoted liquidation {fmtCoinPrice(quotedLiquidation, szDecimals)}
        </Text>
      )}
    </View>
  );
}
