import { useWindowDimensions, View } from 'react-native';
import { Skel } from '@/ui/loading/Skel';
import { lineStyles } from './pickerLineStyles';

export function SkelPickerLine() {
  const { width } = useWindowDimensions();
  return (
    <View style={lineStyles.line}>
      <Skel.Block width={18} height={18} x={16} tone="card" />
      <View style={lineStyles.market}>
        <Skel.Block width={30} height={30} radius={15} x={44} tone="card" />
        <View style={lineStyles.texts}>
          <Skel.Text width={104} size={15} x={84} tone="card" />
          <Skel.Text width={72} size={11} x={84} tone="card" />
        </View>
        <View style={lineStyles.figures}>
          <Skel.Text width={68} size={15} x={width - 84} tone="card" />
          <Skel.Text width={44} size={12} x={width - 60} tone="card" />
        </View>
      </View>
    </View>
  );
}
