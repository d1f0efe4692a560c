import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface SectionProps {
  title: string;
  right?: ReactNode;
  children: ReactNode;
}

export function Section({ title, right, children }: SectionProps) {
  return (
    <View style={styles.section}>
      <View style={styles.head}>
        <QText weight="semi" role="heading" style={styles.title}>
          {title}
        </QText>
        {right}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10, padding: 14, borderRadius: 12, backgroundColor: qel.card },
  head: { minHeight: 30, flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
});
