import { StyleSheet, View } from 'react-native';
import { colors, hairlineWidth, spacing } from './tokens';

export function Divider() {
  return <View style={styles.rule} />;
}

const styles = StyleSheet.create({
  rule: {
    height: hairlineWidth,
    marginVertical: spacing.sm,
    backgroundColor: colors.border.hairline,
  },
});
