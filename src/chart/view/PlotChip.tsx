import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

export const CHIP_HEIGHT_PX = 18;

interface PlotChipProps {
  text: string;
  /** Of the text and of its frame. */
  color: string;
  fill?: string;
  frame?: string;
  size?: number;
  height?: number;
}

/**
 * A short text on a ground of its own, so that it can be read over candles and lines. Whoever places
 * it lifts it above them by its `zIndex`.
 */
export function PlotChip({
  text,
  color,
  fill = qel.bg,
  frame = fill,
  size = 10,
  height = CHIP_HEIGHT_PX,
}: PlotChipProps) {
  return (
    <View style={[styles.chip, { height, backgroundColor: fill, borderColor: frame }]}>
      <QText size={size} weight="med" color={color} numberOfLines={1}>
        {text}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  chip: { justifyContent: 'center', paddingHorizontal: 4, borderWidth: 1, borderRadius: 3 },
});
