import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colors } from '@/ui/tokens';

interface TradeStatProps {
  label: string;
  value: string;
  color?: string;
}

/** One of three in a row. */
export const TradeStat = ({ label, value, color = colors.text.primary }: TradeStatProps) => (
  <View style={styles.stat}>
    <Text variant="caption" numberOfLines={1}>
      {label}
    </Text>
    <Text variant="monoLabel" color={color}>
      {value}
    </Text>
  </View>
);

const styles = StyleSheet.create({ stat: { flex: 1, gap: 2 } });
