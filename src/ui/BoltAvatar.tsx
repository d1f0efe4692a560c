import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { qel } from './tokens';

/** Stands for the user where no picture exists. */
export function BoltAvatar({ size = 24 }: { size?: number }) {
  return (
    <View style={[styles.circle, { width: size, height: size, borderRadius: size / 2 }]}>
      <Ionicons name="flash" size={Math.round(size * 0.58)} color={qel.accent} />
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { backgroundColor: `${qel.accent}26`, alignItems: 'center', justifyContent: 'center' },
});
