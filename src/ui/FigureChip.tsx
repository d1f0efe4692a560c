import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { QText } from './QText';
import { qel } from './tokens';

interface FigureChipProps {
  text: string;
  isUp: boolean;
  height?: number;
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** A figure on the colour of its way. */
export function FigureChip({ text, isUp, height = 32, size = 13, style }: FigureChipProps) {
  return (
    <View style={[styles.chip, { height, backgroundColor: isUp ? qel.up : qel.down }, style]}>
      <QText size={size} weight="med" color="#FFFFFF" numberOfLines={1} adjustsFontSizeToFit>
        {text}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  chip: { borderRadius: 4, alignItems: 'center', justifyContent: 'center' },
});
