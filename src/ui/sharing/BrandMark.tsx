import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';

/** Says on a shared picture where it comes from. */
export const BrandMark = () => (
  <View style={styles.mark}>
    <Ionicons name="flash" size={14} color={qel.accent} />
    <QText size={14} weight="semi" color={qel.accent}>
      VORLO
    </QText>
  </View>
);

const styles = StyleSheet.create({ mark: { flexDirection: 'row', alignItems: 'center', gap: 4 } });
