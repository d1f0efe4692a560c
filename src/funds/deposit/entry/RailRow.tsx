import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface RailRowProps {
  title: string;
  subtitle: string;
  icon: ComponentProps<typeof Ionicons>['name'];
  onPress: () => void;
}

/** One way to add funds. */
export function RailRow({ title, subtitle, icon, onPress }: RailRowProps) {
  return (
    <Touchable
      role="button"
      aria-label={title}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <View style={styles.texts}>
        <QText size={17} weight="semi">
          {title}
        </QText>
        <QText size={13} color={qel.sub}>
          {subtitle}
        </QText>
      </View>
      <Ionicons name={icon} size={22} color={qel.text} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginTop: 12,
    padding: 16,
    borderRadius: 12,
    backgroundColor: qel.input,
  },
  texts: { flex: 1, gap: 4 },
  pressed: { opacity: 0.75 },
});
