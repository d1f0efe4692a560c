import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';

interface TradeStatProps {
  label: string;
  value: string;
  color?: string;
}

/** One of three in a row. */
export const TradeStat = ({ label, value, color }: TradeStatProps) => (
  <View style={styles.stat}>
    <Text variant="caption" numberOfLines={1}>
      {label}
    </Text>
    <Text variant="mono" numberOfLines={1} adjustsFontSizeToFit color={color}>
      {value}
    </Text>
  </View>
);

const styles = StyleSheet.create({ stat: { flex: 1, gap: 2 } });
