import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { tint } from '@/ui/tokens';
import { iconFor, toneFor } from './notificationLook';

export function NotificationIcon({ type, size }: { type: string; size: number }) {
  const tone = toneFor(type);
  const box = { width: size, height: size, borderRadius: size / 4 };
  return (
    <View style={[styles.tile, box, { backgroundColor: tint(tone, 0.13) }]}>
      <Ionicons name={iconFor(type)} size={size / 2} color={tone} aria-hidden />
    </View>
  );
}

const styles = StyleSheet.create({ tile: { alignItems: 'center', justifyContent: 'center' } });
