import { useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import { Skel } from '@/ui/loading/Skel';
import type { SkelTone } from '@/ui/loading/skeleton';
import { pairLineStyles } from './PairLine';

interface SkelPairLineProps {
  /** Where the logo begins, from the left edge of the window. */
  x: number;
  tone?: SkelTone;
  style?: StyleProp<ViewStyle>;
}

export function SkelPairLine({ x, tone, style }: SkelPairLineProps) {
  const { width } = useWindowDimensions();
  return (
    <View style={[pairLineStyles.line, style]}>
      <Skel.Block width={30} height={30} radius={15} x={x} tone={tone} />
      <View style={pairLineStyles.texts}>
        <Skel.Text width={104} size={15} x={x + 40} tone={tone} />
        <Skel.Text width={72} size={11} x={x + 40} tone={tone} />
      </View>
      <View style={pairLineStyles.figures}>
        <Skel.Text width={68} size={15} x={width - 84} tone={tone} />
        <Skel.Text width={44} size={12} x={width - 60} tone={tone} />
      </View>
    </View>
  );
}
