import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

export function AlertField({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.field}>
      <QText size={13} color={qel.sub}>
        {title}
      </QText>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ field: { gap: 6 } });
