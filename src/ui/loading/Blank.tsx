import { StyleSheet, View } from 'react-native';
import { colors } from '../tokens';

/** Stands in place of a screen while there is nothing to show yet. */
export function Blank() {
  return <View style={styles.blank} />;
}

const styles = StyleSheet.create({ blank: { flex: 1, backgroundColor: colors.bg.base } });
