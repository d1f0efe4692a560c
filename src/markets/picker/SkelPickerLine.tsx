import { View } from 'react-native';
import { Skel } from '@/ui/loading/Skel';
import { SkelPairLine } from '../rows/SkelPairLine';
import { lineStyles } from './pickerLineStyles';

export function SkelPickerLine() {
  return (
    <View style={lineStyles.line}>
      <Skel.Block width={18} height={18} x={16} tone="card" />
      <SkelPairLine x={44} tone="card" style={lineStyles.market} />
    </View>
  );
}
