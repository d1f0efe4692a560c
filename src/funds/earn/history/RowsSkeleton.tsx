import { View } from 'react-native';
import { SkelText } from '@/ui/loading/SkelText';
import { earnRowStyles } from './earnRowStyles';

export const RowsSkeleton = () =>
  [14, 10, 14].map((chars, index) => (
    <View key={index} style={earnRowStyles.row}>
      <View style={earnRowStyles.facts}>
        <SkelText chars={chars} />
      </View>
      <SkelText chars={8} />
    </View>
  ));
