import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '../controls/Touchable';
import { QText } from '../QText';
import { qel } from '../tokens';

export interface QelHeaderProps {
  title: string;
  onBack: () => void;
  right?: ReactNode;
}

export function QelHeader({ title, onBack, right }: QelHeaderProps) {
  return (
    <View style={styles.header}>
      <Touchable role="button" aria-label="Back" onPress={onBack} hitSlop={8} style={styles.back}>
        <Ionicons name="arrow-back" size={22} color={qel.text} />
      </Touchable>
      <QText size={17} weight="semi" numberOfLines={1} style={styles.title}>
        {title}
      </QText>
      {right}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  back: {
    width: 32,
    height: 36,
    marginLeft: -6,
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: { flex: 1 },
});
