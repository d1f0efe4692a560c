import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface TopNoteProps {
  icon: ComponentProps<typeof Ionicons>['name'];
  text: string;
}

/** What has to be known before anything below it is read. */
export function TopNote({ icon, text }: TopNoteProps) {
  return (
    <View style={styles.note}>
      <Ionicons name={icon} size={16} color={qel.accent} />
      <QText size={12} role="status" style={styles.text}>
        {text}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  note: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 12,
    borderRadius: 12,
    backgroundColor: qel.accentBg,
  },
  text: { flex: 1 },
});
