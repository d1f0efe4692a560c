import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet } from 'react-native';
import { Touchable } from '../controls/Touchable';
import { qel } from '../tokens';

export function BackButton({ onPress }: { onPress: () => void }) {
  return (
    <Touchable role="button" aria-label="Back" onPress={onPress} hitSlop={8} style={styles.back}>
      <Ionicons name="arrow-back" size={22} color={qel.text} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  back: {
    width: 32,
    height: 36,
    marginLeft: -6,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
