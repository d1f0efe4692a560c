/*
 * Places a `PlotChip` at the right edge, centred on a given height.
 */
import { StyleSheet, View } from 'react-native';
import { CHIP_HEIGHT_PX, PlotChip } from './PlotChip';

interface PriceTagProps {
  y: number;
  text: string;
  color: string;
  fill?: string;
  frame?: string;
  size?: number;
  height?: number;
}

/** A price at the right edge, at its own height. */
export function PriceTag({ y, height = CHIP_HEIGHT_PX, ...chip }: PriceTagProps) {
  // One height serves both the chip and its centring: 18 at y = 100 gives a top of 91. The chip's
  // other defaults still apply.
  return (
    <View style={[styles.tag, { top: y - height / 2 }]}>
      <PlotChip {...chip} height={height} />
    </View>
  );
}

const styles = StyleSheet.create({ tag: { position: 'absolute', right: 4, zIndex: 2 } });
