import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface SquareActionProps {
  icon: ComponentProps<typeof Ionicons>['name'];
  label: string;
  onPress: () => void;
}

export function SquareAction({ icon, label, onPress }: SquareActionProps) {
  return (
    <Touchable role="button" aria-label={label} onPress={onPress} style={styles.action}>
      <View style={styles.square}>
        <Ionicons name={icon} size={20} color={qel.text} />
      </View>
      <QText size={11} numberOfLines={1}>
        {label}
      </QText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  action: { flex: 1, alignItems: 'center', gap: 6 },
  square: {
    width: 46,
    height: 46,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: qel.card,
  },
});
