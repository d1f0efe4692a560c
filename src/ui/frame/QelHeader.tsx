import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { QText } from '../QText';
import { BackButton } from './BackButton';

export interface QelHeaderProps {
  title: string;
  onBack: () => void;
  /** Nobody may leave now. */
  isBackOff?: boolean;
  right?: ReactNode;
}

export function QelHeader({ title, onBack, isBackOff, right }: QelHeaderProps) {
  return (
    <View style={styles.header}>
      <BackButton onPress={onBack} disabled={isBackOff} />
      <QText size={17} weight="semi" numberOfLines={1} style={styles.title}>
        {title}
      </QText>
      {right}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1 },
});
