import { useWindowDimensions, View } from 'react-native';
import { Skel } from '@/ui/loading/Skel';
import { rankRowStyles } from './RankRow';

export function SkelRankRow() {
  const { width } = useWindowDimensions();
  return (
    <View style={rankRowStyles.row}>
      <Skel.Text width={12} size={14} x={16} />
      <Skel.Block width={24} height={24} radius={12} x={38} />
      <View style={rankRowStyles.name}>
        <Skel.Text width={88} size={15} x={72} />
      </View>
      <Skel.Text width={64} size={15} x={width - 158} />
      <Skel.Text width={68} size={13} x={width - 84} />
    </View>
  );
}
